import { useEffect, useState } from 'react';
import { createPages, type PlainPage, TopPage } from '../../ui/pages';
import { BenefitsPage } from './BenefitsPage';
import { createGuideModel } from './guideModel';
import { IncomePage } from './IncomePage';
import { ShopFormPage } from './ShopFormPage';
import { ShopPreviewPage } from './ShopPreviewPage';

interface FreeShopGuideFlowProps {
  onClose: () => void;
  onStartOnboarding: () => unknown;
}

type GuidePage = PlainPage<'benefits' | 'form' | 'preview' | 'income'>;

/**
 * Shows somebody who is only curious what a shop here is like: the terms, a preview under a name of
 * their own, and what it would earn.
 */
export function FreeShopGuideFlow({ onClose, onStartOnboarding }: FreeShopGuideFlowProps) {
  const [guide] = useState(createGuideModel);
  const [pages] = useState(() => createPages<GuidePage>({ name: 'benefits' }));
  useEffect(() => guide.start(), [guide]);

  return (
    <TopPage
      pages={pages}
      views={{
        benefits: (_, way) => (
          <BenefitsPage
            onClose={onClose}
            onNext={() => way.open({ name: 'form' })}
            onStartOnboarding={onStartOnboarding}
          />
        ),
        form: (_, way) => (
          <ShopFormPage
            guide={guide}
            onBack={way.back}
            onNext={() => way.open({ name: 'preview' })}
          />
        ),
        preview: (_, way) => (
          <ShopPreviewPage
            guide={guide}
            onBack={way.back}
            onNext={() => way.open({ name: 'income' })}
          />
        ),
        income: (_, way) => (
          <IncomePage guide={guide} onBack={way.back} onStartOnboarding={onStartOnboarding} />
        ),
      }}
    />
  );
}
