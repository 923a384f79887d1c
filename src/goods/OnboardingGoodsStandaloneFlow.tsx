import { useEffect, useState } from 'react';
import { useBackKey } from '../ui/androidHardwareBack';
import { TabHome } from '../ui/TabPage';
import { GoodsPages } from './GoodsPages';
import { createGoodsDesk } from './goodsDesk';
import { OnboardingGoodsHubScreen } from './hub/OnboardingGoodsHubScreen';
import { createOpeningAccount } from './openingAccount';
import { useGoodsDesk } from './useGoodsDesk';

interface OnboardingGoodsStandaloneFlowProps {
  onCloseStandaloneGoodsManagement: () => void;
}

/** The goods task of the store-opening hub: the menu of a shop that is still being opened. */
export function OnboardingGoodsStandaloneFlow({
  onCloseStandaloneGoodsManagement: onClose,
}: OnboardingGoodsStandaloneFlowProps) {
  const [account] = useState(createOpeningAccount);
  const [desk] = useState(() => createGoodsDesk(account.store));
  useEffect(() => account.start(), [account]);
  useGoodsDesk(desk);
  useBackKey(onClose);

  return (
    <>
      <TabHome>
        <OnboardingGoodsHubScreen desk={desk} onBack={onClose} backLabel="返回开店进度" />
      </TabHome>
      <GoodsPages desk={desk} />
    </>
  );
}
