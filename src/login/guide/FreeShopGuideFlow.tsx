import { useEffect, useState } from 'react';
import { usePageChange } from '../../ui/layers/tapGuard';
import { BenefitsPage } from './BenefitsPage';
import { createGuideModel } from './guideModel';
import { IncomePage } from './IncomePage';
import { ShopFormPage } from './ShopFormPage';
import { ShopPreviewPage } from './ShopPreviewPage';

interface FreeShopGuideFlowProps {
  onClose: () => void;
  onStartOnboarding: () => unknown;
}

/**
 * Shows somebody who is only curious what a shop here is like: the terms, a preview under a name of
 * their own, and what it would earn.
 */
export function FreeShopGuideFlow({ onClose, onStartOnboarding }: FreeShopGuideFlowProps) {
  const [guide] = useState(createGuideModel);
  const [page, setPage] = useState<'benefits' | 'form' | 'preview' | 'income'>('benefits');
  useEffect(() => guide.start(), [guide]);
  usePageChange(page);

  switch (page) {
    case 'benefits':
      return (
        <BenefitsPage
          onClose={onClose}
          onNext={() => setPage('form')}
          onStartOnboarding={onStartOnboarding}
        />
      );
    case 'form':
      return (
        <ShopFormPage
          guide={guide}
          onBack={() => setPage('benefits')}
          onNext={() => setPage('preview')}
        />
      );
    case 'preview':
      return (
        <ShopPreviewPage
          guide={guide}
          onBack={() => setPage('form')}
          onNext={() => setPage('income')}
        />
      );
    case 'income':
      return (
        <IncomePage
          guide={guide}
          onBack={() => setPage('preview')}
          onStartOnboarding={onStartOnboarding}
        />
      );
  }
}
