import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { setSchoolId } from '../../session/session';
import { getOperationAdList } from './advertisements';

const simulator = useSimulator();

test('banners are those of the school, and what a tap opens comes as text', async () => {
  await logInAs('13800138000');
  expect(await getOperationAdList()).toMatchObject({ success: false, message: '请先登录' });
  expect(simulator.log).toEqual([]);

  await setSchoolId('3307');
  const list = [
    { ad_id: 5, data: { url: 'a' } },
    { adId: '6', data: 7 },
  ];
  simulator.next({ path: PATHS.adList, answer: { code: 0, data: { list } } });
  const { data } = await getOperationAdList();
  expect(data).toEqual([
    expect.objectContaining({ adId: '5', data: '{"url":"a"}' }),
    expect.objectContaining({ adId: '6', data: undefined }),
  ]);
  expect(simulator.log[0]?.data).toMatchObject({ locationId: '137', schoolId: '3307' });
});
