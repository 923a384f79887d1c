import { type AlertRequest, registerAlertPresenter } from '../src/ui/dialogs';

/**
 * What the app has told the merchant so far in a test: tips, refusals and questions alike.
 * `await tips.press('确定')` answers the newest, and waits for what that sets off.
 */
export function useTips() {
  let heard: AlertRequest[] = [];
  beforeEach(() => {
    heard = [];
    registerAlertPresenter((alert) => heard.push(alert));
  });

  return Object.assign(() => heard.map(({ message }) => message), {
    /** What each of them was about, where it says so. */
    titles: () => heard.map(({ title }) => title),

    async press(name: string): Promise<void> {
      const button = heard.at(-1)?.buttons.find(({ text }) => text === name);
      if (!button) throw new Error(`No dialog offers ${name}.`);
      await button.onPress?.('');
    },
  });
}
