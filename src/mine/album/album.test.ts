import { albumOf } from '../../../simulator/shops/album';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { DOMAINS } from '../../net/domains';
import { PATHS } from '../../net/paths';
import { leaveShop, shopChanged } from '../../session/appEvents';
import { addPicture, album, removePicture } from './album';

const simulator = useSimulator();
const tips = useTips();
const upload = DOMAINS.uploadImage.slice(DOMAINS.uploadImage.indexOf('/img/'));
const FRONT = 1;

beforeEach(async () => {
  album.clear();
  shopChanged.emit();
  await logInAs('13800138000');
  await album.load();
});

const front = () => album.store.getState().data?.[0]?.images ?? [];
const saved = () => albumOf(simulator.world.at()).groups.map(({ images }) => images.length);

test('a picture comes last among those of its kind, and can go again', async () => {
  const [first = ''] = front();
  await addPicture(FRONT, 'file:///1.jpg');
  expect(saved()).toEqual([3, 1, 1, 0]);
  expect(front()).toHaveLength(3);
  await removePicture(FRONT, first);
  expect(albumOf(simulator.world.at()).groups[0]?.images).toEqual([
    { image_url: front()[0], sort: 1 },
    { image_url: front()[1], sort: 2 },
  ]);
});

test('what somebody else has added meanwhile stays', async () => {
  albumOf(simulator.world.at()).groups[3]?.images.push({ image_url: '/a.png', sort: 1 });
  await addPicture(FRONT, 'file:///1.jpg');
  expect(saved()).toEqual([3, 1, 1, 1]);
});

test('an album that cannot be loaded is not replaced', async () => {
  simulator.next({ path: PATHS.getShopImages, answer: { flag: 0, msg: '服务繁忙' } });
  await addPicture(FRONT, 'file:///1.jpg');
  expect([tips(), saved()]).toEqual([['服务繁忙'], [2, 1, 1, 0]]);
});

test('nothing is saved for a shop that the merchant goes to meanwhile', async () => {
  simulator.next({ path: upload, delay: 30 });
  const adding = addPicture(FRONT, 'file:///1.jpg');
  leaveShop();
  await adding;
  expect(saved()).toEqual([2, 1, 1, 0]);
});

test('a second picture waits for the first', async () => {
  await Promise.all([addPicture(FRONT, 'file:///1.jpg'), addPicture(FRONT, 'file:///2.jpg')]);
  expect(saved()).toEqual([3, 1, 1, 0]);
});
