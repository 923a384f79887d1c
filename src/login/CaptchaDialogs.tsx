import { useStore } from 'zustand';
import type { CheckCodeModel } from './checkCodeModel';
import { ImageCaptchaModal } from './ImageCaptchaModal';
import { SlideCaptchaModal } from './SlideCaptchaModal';

/** Whatever stands between a merchant and their check code. */
export function CaptchaDialogs({ checkCode }: { checkCode: CheckCodeModel }) {
  const { imageCaptcha, slideShown, sending } = useStore(checkCode.store);
  return (
    <>
      <SlideCaptchaModal
        visible={slideShown}
        onVerified={checkCode.passSlide}
        onClose={checkCode.closeSlide}
      />
      <ImageCaptchaModal
        visible={!!imageCaptcha}
        imageUri={imageCaptcha?.imageUri ?? ''}
        busy={sending}
        onSubmit={checkCode.answerImage}
        onRefresh={checkCode.refreshImage}
        onClose={checkCode.closeImage}
      />
    </>
  );
}
