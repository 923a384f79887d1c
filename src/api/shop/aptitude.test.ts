/*
 * Checks how a shop's licences are fetched and unwrapped, and how the state of their review is put
 * into words. The first test goes through the simulated service; the tables feed the reading
 * functions directly.
 */
import { logInAs, useSimulator } from '../../../test/simulator';
import { aptitudeAuditStatusStr, normalizeShopAptitudeFromApi, shopAptitude } from './aptitude';

useSimulator();

test('the licences of a shop come with their review', async () => {
  await logInAs('13800138001');
  const { data } = await shopAptitude();
  expect(data).toMatchObject({ audit_status: '2', objection: expect.stringMatching(/./) });
  expect(data?.license_list).toHaveLength(1);
});

test.each([
  ['as it is', { audit_status: 2 }, { audit_status: '2' }],
  [
    'in layers, one of them a text',
    { data: { value: '{"info":{"audit_status":2}}' } },
    { audit_status: '2' },
  ],
  ['with a list for its pending change', { license_pending_list: [] }, {}],
  [
    'with a pending change',
    { licensePendingList: { auditStatus: 0, objection: ' 模糊 ' } },
    { license_pending_list: { audit_status: '0', objection: '模糊' } },
  ],
  ['empty', null, {}],
])('a record that comes %s is read', (_, payload, expected) => {
  // The trip through JSON drops undefined fields, leaving just what was read.
  const known = JSON.parse(JSON.stringify(normalizeShopAptitudeFromApi(payload)));
  expect(known).toEqual(expected);
});

// '2x' counts as 2, since parsing stops at the letter; numbers outside the list of labels read the
// same as no status.
test.each([
  ['0', '待认证'],
  ['2x', '认证失败'],
  ['4', '待上传'],
  ['7', '待上传'],
  ['-1', '待上传'],
  [undefined, '待上传'],
])('the review %s reads %s', (status, label) => {
  expect(aptitudeAuditStatusStr(status)).toBe(label);
});
