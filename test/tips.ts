import { registerAlertPresenter } from '../src/ui/dialogs';

/** What the app has told the merchant so far in a test, tips and refusals alike. */
export function useTips(): () => string[] {
  let heard: string[] = [];
  beforeEach(() => {
    heard = [];
    registerAlertPresenter(({ message }) => heard.push(message));
  });
  return () => heard;
}
