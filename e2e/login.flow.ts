import type { Page } from '@playwright/test';
import { PICTURE_ANSWERS } from '../simulator/accounts/pictureCaptcha';
import { SMS_CODE } from '../simulator/accounts/smsCodes';
import { PATHS } from '../src/net/paths';
import { expect, type Merchant, test } from './merchant';

test('a merchant slides, and logs in with a code', async ({ merchant, page }) => {
  await merchant.open();
  await merchant.agree();
  await page.getByRole('link', { name: '验证码登录' }).click();
  await page.getByRole('checkbox').click();
  await askForCode(page, '13800138000');

  await slide(merchant, 150);
  await expect(page.getByText('请您通过验证')).toBeVisible();
  await slide(merchant, 220);
  await expect(page.getByText('验证码已发送')).toBeVisible();

  await page.getByPlaceholder('请输入验证码').fill('000000');
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await expect(page.getByText('验证码错误，请重新输入')).toBeVisible();
  await page.getByRole('button', { name: '知道了' }).click();
  await page.getByPlaceholder('请输入验证码').fill(SMS_CODE);
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await expect(merchant.tab('订单列表')).toBeVisible();
});

test('an applicant comes back to the application, and never into tabs without a shop', async ({
  merchant,
  page,
  simulator,
}) => {
  await merchant.open();
  await merchant.agree();
  await page.getByRole('link', { name: '验证码登录' }).click();
  await page.getByRole('checkbox').click();
  await askForCode(page, '13800138010');
  await expect(page.getByText('验证码已发送')).toBeVisible();
  await page.getByPlaceholder('请输入验证码').fill(SMS_CODE);
  simulator.next({ path: PATHS.settleInfo, answer: { flag: 0, msg: '系统繁忙' }, times: 2 });
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await merchant.press('重试');
  const application = page.getByRole('heading', { name: '账号注册' });
  await expect(application).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByText('欢迎回来')).toBeVisible();
  await page.reload();
  await expect(application).toBeVisible();
});

test('a merchant who forgot the password reads a picture and sets a new one', async ({
  merchant,
  page,
  simulator,
}) => {
  await merchant.open();
  await merchant.agree();
  await page.getByRole('link', { name: '忘记密码' }).click();
  await expect(page.getByRole('heading', { name: '忘记密码' })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByText('欢迎回来')).toBeVisible();
  await page.getByRole('link', { name: '忘记密码' }).click();
  // A hurried second tap opens nothing that appears below it.
  await page.getByRole('link', { name: '密码登录' }).dblclick();
  await expect(page.getByText('欢迎回来')).toBeVisible();
  await page.getByRole('link', { name: '忘记密码' }).click();
  simulator.next({ path: PATHS.captchaGet, cut: true });
  await askForCode(page, '13800138001');
  await merchant.readTip('网络异常，请重试');
  await merchant.press('获取验证码');
  // What was typed goes with its picture.
  const picture = page.getByRole('dialog').locator('img');
  const former = await picture.getAttribute('src');
  await page.getByText('看不清？换一张').click();
  await expect(picture).not.toHaveAttribute('src', String(former));
  await page.getByPlaceholder('请输入图中字符').fill(PICTURE_ANSWERS[1]);
  await page.getByRole('button', { name: '确认', exact: true }).click();
  await expect(page.getByText('验证码已发送')).toBeVisible();

  await page.getByPlaceholder('请输入验证码').fill(SMS_CODE);
  await page.getByPlaceholder('至少 6 位').fill('noodles7');
  await page.getByPlaceholder('再次输入新密码').fill('noodles7');
  await page.getByRole('button', { name: '确认重置' }).click();
  await expect(page.getByText('欢迎回来')).toBeVisible();
  await merchant.logIn('13800138001', 'noodles7');
});

async function askForCode(page: Page, mobile: string) {
  await page.getByPlaceholder('请输入手机号').fill(mobile);
  await page.getByRole('button', { name: '获取验证码' }).click();
}

/** Drags the knob of the slide check, and a little aside as a thumb does. */
async function slide(merchant: Merchant, distance: number) {
  await merchant.swipe(merchant.page.getByRole('slider'), { x: distance, y: distance / 8 });
}
