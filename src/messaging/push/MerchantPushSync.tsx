import { useEffect } from 'react';
import { AppState } from 'react-native';
import { androidApiLevel, askPermission, NOTIFICATION_API_LEVEL } from '../../platform/permissions';
import { pushMessageCame, pushTokenCame } from '../../platform/pushEvents';
import { initPushSdks } from '../../platform/pushModule';
import { shopChanged } from '../../session/appEvents';
import { quietly } from '../../util/quietly';
import { together } from '../../util/together';
import { acceptPushToken, syncMerchantPushRegistration } from './merchantPush';
import { handleMerchantRemoteNotificationData } from './pushMessages';

/** While it is drawn, the phone is registered for push messages of the open shop, and acts on them. */
export function MerchantPushSync(): null {
  useEffect(() => {
    quietly(begin);
    const appStates = AppState.addEventListener('change', (state) => {
      if (state === 'active') quietly(syncMerchantPushRegistration);
    });
    return together(
      pushTokenCame.listen(acceptPushToken),
      pushMessageCame.listen(handleMerchantRemoteNotificationData),
      shopChanged.listen(syncMerchantPushRegistration),
      () => appStates.remove(),
    );
  }, []);
  return null;
}

async function begin(): Promise<void> {
  if (androidApiLevel() >= NOTIFICATION_API_LEVEL) {
    await askPermission('notifications').catch(() => {});
  }
  await initPushSdks();
  await syncMerchantPushRegistration();
}
