import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useBackKey } from '../ui/androidHardwareBack';
import { TopPage } from '../ui/pages';
import { isCnMobile11 } from '../util/text';
import { AiReviewStep } from './application/AiReviewStep';
import { parsePicListUris, pickStr } from './application/draft';
import { EntityStep } from './application/EntityStep';
import { SettleAuditStatusStep } from './application/SettleAuditStatusStep';
import { StoreStep } from './application/StoreStep';
import { createWizard, type WizardInputs } from './application/wizard';
import { OnboardingPrinterStep } from './decoration/OnboardingPrinterStep';
import { ShopDecorationStep1 } from './decoration/ShopDecorationStep1';
import { ShopDecorationStep2 } from './decoration/ShopDecorationStep2';
import { RealnameStep } from './faceCheck/RealnameStep';
import { QualificationStep } from './qualifications/QualificationStep';
import type { QualificationPayload } from './qualifications/savedQualifications';

/** The application for a shop, from the mobile of who applies to the hub that leads to the opening. */
export function MerchantOnboardingFlow(inputs: WizardInputs) {
  const [wizard] = useState(() => createWizard(inputs));
  const {
    settleInfoDraft: draft,
    settleMp,
    settleApplicationId,
    decorateMp,
  } = useStore(wizard.store);
  const { goBack } = wizard;
  useEffect(() => wizard.start(), [wizard]);
  useBackKey(goBack);

  return (
    <TopPage
      pages={wizard.steps}
      views={{
        entity: (_, way) => (
          <EntityStep
            defaultPhone={pickStr(draft, 'mp', 'mobile', 'phone')}
            onNext={(applicant) => wizard.apply(way, applicant)}
            onBack={goBack}
          />
        ),
        store: (_, way) => (
          <StoreStep
            defaultName={pickStr(draft, 'shop_name', 'shopName')}
            defaultAddress={pickStr(draft, 'address', 'shop_addr', 'shopAddr')}
            defaultTel={pickStr(draft, 'service_tel', 'serviceTel', 'tel')}
            defaultFacadeUris={parsePicListUris(draft)}
            onNext={({ name, addr, tel, picList }) =>
              wizard.save(
                way,
                { shop_name: name, address: addr, service_tel: tel, pic_list: picList },
                'qualification',
              )
            }
            onBack={goBack}
          />
        ),
        qualification: (_, way) => (
          <QualificationStep
            settleInfoDraft={draft}
            onNext={(papers) => wizard.save(way, fieldsOf(papers), 'aiReview')}
            onLeave={(papers) => wizard.keepUnsaved('qualification', fieldsOf(papers))}
            onBack={goBack}
          />
        ),
        auditStatus: (_, way) => (
          <SettleAuditStatusStep
            infoDraft={draft}
            settleMp={settleMp}
            onAuditInfoSynced={wizard.keepDraft}
            onContinueSigning={() => way.open({ name: 'realname' })}
            onEditQualification={goBack}
            onBack={goBack}
          />
        ),
        aiReview: (_, way) => (
          <AiReviewStep
            settleMp={settleMp}
            settleApplicationId={settleApplicationId}
            onContinue={() => way.open({ name: 'realname' })}
            onSkipToDecoration={() => wizard.save(way, {}, 'dec_step1')}
            onBack={goBack}
          />
        ),
        realname: (_, way) => (
          <RealnameStep
            settleInfoDraft={draft}
            resolveMp={async () => (isCnMobile11(settleMp) ? settleMp : undefined)}
            onFaceVerified={() => wizard.finishRealname(way)}
            onBack={goBack}
          />
        ),
        dec_step1: (_, way) => (
          <ShopDecorationStep1
            initialMpHint={settleMp}
            onNext={(mp) => {
              wizard.keepDecorateMp(mp);
              return wizard.save(way, {}, 'dec_step2');
            }}
            onBack={goBack}
          />
        ),
        dec_step2: (_, way) => (
          <ShopDecorationStep2
            decorateMp={decorateMp}
            onNext={() => wizard.save(way, {}, 'dec_step3_printer')}
            onBack={goBack}
          />
        ),
        dec_step3_printer: (_, way) => (
          <OnboardingPrinterStep
            decorateMp={decorateMp}
            onComplete={() => wizard.finishDecoration(way)}
            onBack={goBack}
          />
        ),
      }}
    />
  );
}

function fieldsOf({ licenseList, foodLicenseList, certImgInfo }: QualificationPayload) {
  return {
    license_list: licenseList,
    food_license_list: foodLicenseList,
    cert_img_info: certImgInfo,
  };
}
