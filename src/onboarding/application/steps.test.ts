import type { SettleStage } from '../../api/application/application';
import { mergeInfoDraftWithSaveFields, parsePicListUris } from './draft';
import {
  type Beginning,
  firstStack,
  inferFarthestFromSettleInfoDraft,
  stackAfterEntityVerified,
} from './steps';

const at = (stage: SettleStage, mp = '13800138000') => ({
  loggedInResume: { mp, stage, infoDraft: null },
});
const materials = { resumeStageNavigationFromLogin: false, skipEntityCaptcha: true };
const editing = { ...materials, treatStage5AsContinueEditing: true };

test.each<[string, Beginning, string[]]>([
  ['a new application', {}, ['entity']],
  ['stage 0', at(0), ['entity']],
  ['stage 1', at(1), ['store']],
  ['stage 2', at(2), ['store', 'qualification']],
  ['stage 3', at(3), ['store', 'qualification', 'auditStatus']],
  ['stage 4', at(4), ['store', 'qualification', 'aiReview', 'realname']],
  ['a settled application', at(5), []],
  ['a settled application of nobody', at(5, 'x'), ['entity']],
  ['a settled application to be changed', { ...at(5), ...editing }, ['store']],
  ['the materials of a known applicant', { ...at(2), ...materials }, ['store']],
  ['the materials of an unknown applicant', { ...at(2, ''), ...materials }, ['entity']],
])('%s opens at its step', (_, beginning, stack) => {
  expect(firstStack(beginning)).toEqual(stack);
});

test.each([
  [null, 'entity'],
  [{ contact_name: ' ' }, 'entity'],
  [{ mobile: '13800138000' }, 'store'],
  [{ mp: '13800138000', shopAddr: '东区' }, 'qualification'],
  [{ shop_name: '小满', food_license_list: [{}] }, 'aiReview'],
])('after %j comes %s', (draft, step) => {
  expect(inferFarthestFromSettleInfoDraft(draft)).toBe(step);
});

test('a step stands on those before it', () => {
  expect(stackAfterEntityVerified('entity')).toEqual(['store']);
  expect(stackAfterEntityVerified('aiReview')).toEqual(['store', 'qualification', 'aiReview']);
});

test('what was saved shows under every name that the service has for it', () => {
  const draft = { shopName: '旧名', tel: '1', kept: true };
  const fields = { shop_name: '新名', service_tel: null, address: undefined, captcha: '123456' };
  expect(mergeInfoDraftWithSaveFields(draft, fields)).toEqual({
    shop_name: '新名',
    shopName: '新名',
    service_tel: null,
    tel: '1',
    kept: true,
  });
});

test.each([
  [
    { pic_list: '[" https://a/1.png ", "", 3, "file:///2.png"]' },
    ['https://a/1.png', 'file:///2.png'],
  ],
  [{ pic_list: ' ', picList: 'HTTPS://a/1.png' }, ['HTTPS://a/1.png']],
  [{ pic_list: '[]' }, []],
  [{ pic_list: '1.png' }, []],
  [null, []],
])('the photos in %j', (draft, uris) => {
  expect(parsePicListUris(draft)).toEqual(uris);
});
