/*
 * Checks what the picture recommendation sends and how it reads answers of differing shapes. The
 * simulator hands out the answer queued with `next` and keeps the requests in `log`.
 */
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { fetchShopPictureRecommend } from './goodsPictures';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

// A bare list has no total, so the one usable address counts as 1. A total of '10' stands although
// only one picture is left.
test.each([
  [['/a.png', ' '], { gdName: '面', matchCount: 1, images: [{ url: '/a.png', label: '' }] }],
  [
    { gd_name: '牛肉面', match_count: '10', list: [{ image_url: ' /b.png ', title: '面' }, null] },
    { gdName: '牛肉面', matchCount: 10, images: [{ url: '/b.png', label: '面' }] },
  ],
  // An empty address ends the search for one.
  [
    { matchCount: 0, images: [{ url: '', src: '/c.png' }] },
    { matchCount: 0, images: [] },
  ],
])('the answer %j is read', async (data, expected) => {
  simulator.next({ path: PATHS.shopPictureRecommend, answer: { code: 0, data } });
  expect((await fetchShopPictureRecommend({ gdName: ' 面 ' })).data).toMatchObject(expected);
  expect(simulator.log[0]?.data).toMatchObject({ gdName: '面', limit: 4 });
});

// The empty log shows that the refusal comes before any request.
test('without a name nothing is asked', async () => {
  expect(await fetchShopPictureRecommend({ gdName: ' ' })).toMatchObject({ success: false });
  expect(simulator.log).toHaveLength(0);
});
