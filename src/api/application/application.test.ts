import { useSimulator } from '../../../test/simulator';
import { payloadOf } from '../../net/answer';
import { PATHS } from '../../net/paths';
import {
  buildMerchantSettleLoginResumeFromInfoResult,
  mergeSettleInfoDraftFromApiData,
  parseMerchantSettleStageFromPayload,
  postMerchantSettleInfo,
} from './application';

const simulator = useSimulator();
const mobile = '13800138016';

test('an unfinished application resumes with what was saved', async () => {
  const answer = await postMerchantSettleInfo(` ${mobile} `);
  expect(buildMerchantSettleLoginResumeFromInfoResult(` ${mobile} `, answer)).toMatchObject({
    mp: mobile,
    stage: 3,
    infoDraft: {
      shop_name: '大伟烧烤',
      audit_status: 2,
      reason: expect.stringContaining('许可证'),
    },
  });
  expect(simulator.log[0]?.data).toEqual({ mp: mobile });
});

test.each([
  ['the payload before the answer', { code: 0, stage: 4, data: { stage: 1 } }, 1],
  ['the answer when the payload has none', { code: 0, stage: 4, data: {} }, 4],
  ['nowhere', { code: 0, data: { mp: mobile } }, undefined],
  ['nowhere after a refusal', { code: 1, stage: 4 }, undefined],
])('the stage to resume from stands in %s', async (_, answer, stage) => {
  simulator.next({ path: PATHS.settleInfo, answer });
  const resume = buildMerchantSettleLoginResumeFromInfoResult(
    mobile,
    await postMerchantSettleInfo(mobile, '123456'),
  );
  expect(resume?.stage).toBe(stage);
});

test('an answer without data is the application itself, where it tells the stage', async () => {
  const answer = { code: 0, stage: 3, audit_status: 2, reason: '照片模糊' };
  simulator.next({ path: PATHS.settleInfo, answer });
  const resume = buildMerchantSettleLoginResumeFromInfoResult(
    mobile,
    await postMerchantSettleInfo(mobile),
  );
  expect(resume?.infoDraft).toMatchObject({ audit_status: 2, reason: '照片模糊' });
});

test.each([
  [{ stage: 2, data: [{ settle_stage: ' 4 ' }] }, 4],
  [{ stage: 3.7 }, 3],
  [{ stage: 6, settleStage: -1, current_stage: 'x' }, null],
  [{ stage: '' }, 0],
  [[], null],
])('the furthest stage of %j is %p', (payload, stage) => {
  expect(parseMerchantSettleStageFromPayload(payload)).toBe(stage);
});

test('a draft takes the verdict and its reason from wherever they stand', () => {
  const saved = { shop_name: '小满早餐铺', remark: '补交照片' };
  expect(mergeSettleInfoDraftFromApiData(true, saved)).toEqual(saved);
  expect(mergeSettleInfoDraftFromApiData({ auditStatus: 2, refuse_reason: '模糊' })).toMatchObject({
    audit_status: 2,
    reason: '模糊',
  });
  expect(
    mergeSettleInfoDraftFromApiData({ audit_status: 0, data: { audit_status: 2 } }, saved),
  ).toEqual({ audit_status: 0, data: { audit_status: 2 }, reason: '补交照片' });
  expect(mergeSettleInfoDraftFromApiData('text')).toBeNull();
  expect(mergeSettleInfoDraftFromApiData(payloadOf({ code: 0, data: null }), saved)).toEqual(saved);
});
