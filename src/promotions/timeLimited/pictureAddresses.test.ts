import { DOMAINS } from '../../net/domains';
import { settings } from '../../settings';
import {
  buildTimePromoImageSourceAttempts,
  buildTimePromoThumbUriCandidates,
  expandGoodsThumbUriCandidates,
} from './pictureAddresses';

jest.mock('../../settings', () => {
  const { settings: real } = jest.requireActual('../../settings');
  return { settings: { ...real, pictureHost: 'https://pictures.example.com' } };
});

const MERCHANT = 'https://merchant.example.com/goods';
const PICTURES = settings.pictureHost;

beforeEach(() => {
  DOMAINS.goods_ic = MERCHANT;
});

test.each([
  ['/img/a.jpg', [`${MERCHANT}/img/a.jpg`, `${PICTURES}/img/a.jpg`]],
  [' a.jpg,b.jpg', [`${PICTURES}/a.jpg`]],
  ['//cdn.example.com/a.jpg', ['https://cdn.example.com/a.jpg']],
  [
    'http://cdn.example.com/a.jpg',
    ['http://cdn.example.com/a.jpg', 'https://cdn.example.com/a.jpg'],
  ],
  [undefined, []],
])('%s is looked for where it may be', (stored, first) => {
  expect(buildTimePromoThumbUriCandidates(stored, stored).slice(0, first.length)).toEqual(first);
});

test('a picture that one host has lost is looked for at the other', () => {
  expect(expandGoodsThumbUriCandidates([`${PICTURES}/a.jpg?w=1`, 'https://x.cn/b.jpg'])).toEqual([
    `${PICTURES}/a.jpg?w=1`,
    'https://x.cn/b.jpg',
    `${MERCHANT}/a.jpg?w=1`,
  ]);
  expect(expandGoodsThumbUriCandidates([`${MERCHANT}/a.jpg`])).toHaveLength(2);
});

test('each address is tried twice, and a Chinese name is written so that it can be sent', () => {
  const attempts = buildTimePromoImageSourceAttempts([
    'https://x.cn/面.jpg',
    'https://x.cn/面.jpg',
  ]);
  expect(attempts.map(({ uri, headers }) => [uri, !!headers])).toEqual([
    ['https://x.cn/%E9%9D%A2.jpg', false],
    ['https://x.cn/%E9%9D%A2.jpg', true],
  ]);
});
