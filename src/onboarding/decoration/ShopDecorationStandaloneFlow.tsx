import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';
import { resolveApplicantMp } from '../../api/accounts/accountRoles';
import { resolveShopDecorationEntryStepFromInfo } from '../../api/application/decorateInfo';
import { readAnswer } from '../../api/outcome';
import { asApiRecord } from '../../api/values';
import type { OrBlank } from '../../net/answer';
import { createLoad } from '../../records/load';
import { patchStoreOpeningProgress } from '../../session/storeOpeningProgress';
import { enterShopOf } from '../../shop/enterShop';
import { useBackKey } from '../../ui/androidHardwareBack';
import { createPages, TopPage } from '../../ui/pages';
import { FlowWaiting } from '../opening/FlowWaiting';
import { OnboardingPrinterStep } from './OnboardingPrinterStep';
import { ShopDecorationStep1 } from './ShopDecorationStep1';
import { ShopDecorationStep2 } from './ShopDecorationStep2';
import { fetchDecoration } from './saving';

interface ShopDecorationStandaloneFlowProps {
  onCloseStandaloneShopDecoration: () => unknown;
}

interface Entry {
  mobile: string;
  step: 1 | 2 | 3;
  /** What the platform knows of the shop, and which one it is. */
  info?: unknown;
}

/**
 * The decoration task of the store-opening hub. It goes on where the shop was left. A link leads here, too,
 * also while another shop is open: the merchant enters this one first, or stays there.
 */
export function ShopDecorationStandaloneFlow({
  onCloseStandaloneShopDecoration: close,
}: ShopDecorationStandaloneFlowProps) {
  const [entry] = useState(() => createLoad(findEntry));
  const { data } = useStore(entry.store);
  const [isInShop, setInShop] = useState(false);
  const leave = useEffectEvent(() => void close());
  useEffect(() => void entry.load(), [entry]);
  useEffect(() => {
    let isOpen = true;
    const enter = async () => {
      const isEntered = await enterShopOf(data?.info, () => isOpen);
      if (!isOpen) return;
      if (isEntered) setInShop(true);
      else leave();
    };
    if (data) void enter();
    return () => {
      isOpen = false;
    };
  }, [data]);
  return data && isInShop ? (
    <DecorationPages {...data} onClose={close} />
  ) : (
    <FlowWaiting title="店铺装修" text="加载店铺信息…" from={entry} onBack={close} />
  );
}

async function findEntry(): Promise<OrBlank<Entry>> {
  const answer = await resolveApplicantMp();
  if (!answer.success) return answer;
  const mobile = answer.data ?? '';
  if (!mobile) return { success: true, data: { mobile, step: 1 } };
  const info = await fetchDecoration(mobile);
  const entry = readAnswer(info, (data): Entry => {
    return { mobile, step: resolveShopDecorationEntryStepFromInfo(asApiRecord(data)), info: data };
  });
  // The first page tells itself that the service refuses.
  return entry.blank ? { success: true, data: entry.blank } : entry;
}

type DecorationPage =
  { name: 'profile' } | { name: 'trade'; mp: string } | { name: 'printer'; mp: string };

function DecorationPages({ mobile, step, onClose }: Entry & { onClose: () => unknown }) {
  const [pages] = useState(() => {
    const all: DecorationPage[] = [
      { name: 'profile' },
      { name: 'trade', mp: mobile },
      { name: 'printer', mp: mobile },
    ];
    return createPages(...all.slice(0, step));
  });
  // A save that ends after the flow was left opens nothing any more.
  useEffect(() => pages.close, [pages]);

  function goBack() {
    const open = pages.store.getState();
    if (open.length > 1) open.at(-1)?.way.back();
    else onClose();
  }
  useBackKey(goBack);

  async function complete() {
    await patchStoreOpeningProgress({ storeDecoration: true });
    await onClose();
  }

  return (
    <TopPage
      pages={pages}
      views={{
        profile: (_, way) => (
          <ShopDecorationStep1
            initialMpHint={mobile || undefined}
            onBack={goBack}
            onNext={(mp) => way.open({ name: 'trade', mp })}
          />
        ),
        trade: ({ mp }, way) => (
          <ShopDecorationStep2
            decorateMp={mp}
            onBack={way.back}
            onNext={() => way.open({ name: 'printer', mp })}
          />
        ),
        printer: ({ mp }, way) => (
          <OnboardingPrinterStep
            decorateMp={mp}
            onBack={way.back}
            onComplete={() => way.isHere() && complete()}
          />
        ),
      }}
    />
  );
}
