import { createStore } from 'zustand/vanilla';
import { sendPlainSmsCheckcode } from '../../api/accounts/smsCheckcodes';
import { getGroveKeeperInfo, groveKeeperAlipayModify } from '../../api/payouts/payouts';
import { createCheckCodeModel } from '../../login/checkCodeModel';
import { wasSeen } from '../../net/answer';
import { keptForShop } from '../../session/keptForShop';
import { account } from '../../shop/account';
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { isBlank } from '../../util/text';
import { typedCode, unlessSame } from '../../util/typed';
import { payoutAccount } from './payoutAccount';

export type AliPayout = ReturnType<typeof createAliPayout>;

/** Names the save for `useActing`. */
export const PAYOUT_ACCOUNT = 'payout account';

const NEW_FORM = {
  /** Another account takes the place of the bound one. */
  isChange: false,
  realName: '',
  oldAccount: '',
  account: '',
  captcha: '',
  /** When the last code was sent, as "09:05:12". */
  codeSentAt: '',
};

/** What was typed, and the wait for the next code, outlive the page. */
export const aliPayout = keptForShop(createAliPayout, ({ leave }) => leave());

/** Binds the account for the payouts, which a code sent to the mobile of the login confirms. */
export function createAliPayout() {
  const store = createStore(() => NEW_FORM);
  const change = (fields: Partial<AliPayoutForm>) => store.setState(fields);
  const checkCode = createCheckCodeModel({
    getMp: () => account.store.getState().data?.mp ?? '',
    sendCode: ({ mp, graphToken }) => sendPlainSmsCheckcode({ mobile: mp, graphToken }),
    onSent() {
      change({ codeSentAt: new Date().toTimeString().slice(0, 8) });
      showTip('提示', '验证码已发送，请查收短信');
    },
  });

  return {
    store,
    change,
    checkCode,
    /** Nobody waits for a code any more. */
    leave: checkCode.start(),

    /** Tells which account is bound. */
    know(bound: string | undefined): void {
      if (bound) change({ isChange: true, oldAccount: bound });
    },

    /** Calls back once it is stored. */
    async save(onSaved: () => void): Promise<void> {
      const before = payoutAccount.store.getState().data?.pay_account;
      // Whoever goes on typing changes the form, and not what is on its way.
      const sent = fieldsOf(store.getState());
      await act({
        on: PAYOUT_ACCOUNT,
        about: '支付宝账号',
        fault: faultOf(store.getState()),
        send: () => groveKeeperAlipayModify(sent),
        // Under another name it is another account.
        wanted: `${sent.name} ${sent.account}`,
        // A refusal may say that none is bound: then it is sent again.
        wasDone: async () =>
          wasSeen(
            await getGroveKeeperInfo(),
            ({ pay_account }) => pay_account !== before && pay_account === sent.account,
          ),
        refused: '保存失败',
        done: '支付宝账号保存成功',
        // Another one may be bound by now, and is the old one of the next try.
        onRefused: payoutAccount.load,
        onDone() {
          payoutAccount.set({ pay_account: sent.account });
          // The code is spent.
          change({ captcha: '' });
          onSaved();
        },
      });
    },
  };
}

type AliPayoutForm = typeof NEW_FORM;

function faultOf(form: AliPayoutForm): string | undefined {
  if (isBlank(form.realName)) return '请填写真实姓名';
  if (form.isChange && isBlank(form.oldAccount)) return '请填写旧支付宝账号';
  if (isBlank(form.account)) return '请填写支付宝账号';
  return isBlank(form.captcha) ? '请填写验证码' : undefined;
}

function fieldsOf({ isChange, realName, oldAccount, account, captcha }: AliPayoutForm) {
  const bound = payoutAccount.store.getState().data?.pay_account;
  return {
    name: realName.trim(),
    account: typedCode(account),
    captcha: captcha.trim(),
    ...(isChange && { old_account: unlessSame(oldAccount, bound, typedCode) }),
  };
}
