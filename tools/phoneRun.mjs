/**
 * Starts the phone's bundle on a pretended phone and goes the first road of a merchant: agree, log
 * in, see the orders, start again. Needs the bundle of `npm run phone`.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { require as load } from 'tsx/cjs/api';
import { startPhone } from './pretendPhone/phone.mjs';

const { createSimulator } = load('../simulator/app.ts', import.meta.url);
const simulator = createSimulator();
const storage = { values: {}, secrets: {} };
const start = () =>
  startPhone({
    bundle: 'dist/phone/index.js',
    appName: JSON.parse(readFileSync('app.json', 'utf8')).name,
    fetch: simulator.fetch,
    storage,
  });

const newPhone = start();
await newPhone.find('服务协议与隐私政策');
const READS_THE_PHONE = ['Networking', 'RNDeviceInfo', 'RNKeychainManager'];
assert.deepEqual(
  READS_THE_PHONE.filter((name) => newPhone.askedFor.has(name)),
  [],
  'Nothing may be sent or read of the phone before the user agreed',
);

await newPhone.press('同意');
await newPhone.type('手机号', '13800138000');
await newPhone.type('密码', 'abc123');
await newPhone.press('登录');
await newPhone.press('同意并继续');
await newPhone.find('筛选 未完成');
await newPhone.find('打印小票');
assert.equal(JSON.stringify(storage.values).includes(storage.secrets['@qiv_token']), false);

const sameAgain = start();
await sameAgain.find('打印小票');
sameAgain.screen.pressBack();
assert.deepEqual(sameAgain.seen.toasts, ['再按一次退出应用']);
sameAgain.screen.pressBack();
assert.equal(sameAgain.seen.leftApp, true);

assert.deepEqual([...newPhone.faults, ...sameAgain.faults], []);
console.log('The bundle runs: agreed, logged in, saw the orders, started again and left');
