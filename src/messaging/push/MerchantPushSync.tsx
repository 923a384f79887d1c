import { useEffect } from 'react';
import { AppState } from 'react-native';
import { androidApiLevel, askPermission } from '../../platform/permissions';
import { EVT_PUSH_MESSAGE, EVT_PUSH_TOKEN } from '../../platform/pushEvents';
import { initPushSdks } from '../../platform/pushModule';
import { addSafeDeviceListener, EVT_ACCOUNT_OR_SHOP_CHANGED } from '../../session/appEvents';
import { quietly } from '../../util/quietly';
import { acceptPushToken, syncMerchantPushRegistration } from './merchantPush';
import { handleMerchantRemoteNotificationData } from './pushMessages';

/** From here on the system asks before an app may notify. */
const NOTIFICATION_API_LEVEL = 33;

/** While it is drawn, this phone is told of the open shop, and does what it is told. */
export function MerchantPushSync(): null {
  useEffect(() => {
    quietly(begin);
    const subscriptions = [
      addSafeDeviceListener(EVT_PUSH_TOKEN, acceptPushToken),
      addSafeDeviceListener(EVT_PUSH_MESSAGE, handleMerchantRemoteNotificationData),
      addSafeDeviceListener(EVT_ACCOUNT_OR_SHOP_CHANGED, syncMerchantPushRegistration),
      AppState.addEventListener('change', (state) => {
        if (state === 'active') quietly(syncMerchantPushRegistration);
      }),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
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
