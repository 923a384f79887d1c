/*
 * Feeds whole records to the picker and compares the trimmed text it returns, which pins down the
 * order of its searches: listed names, sure names, albums, then the rest.
 */
import { pickFirstGoodsImageStringFromRecord } from './goodsImageFields';

const PICTURE = 'https://pictures.test/a';

test.each([
  [{ thumbnail: '待上传', pic_url: ` ${PICTURE} ` }, PICTURE],
  [{ thumbnail: '待上传' }, '待上传'],
  [{ goods_img: ' ', pics: [null, { url: '/a' }] }, '/a'],
  [{ images: ['dish', 'a.b'] }, 'a.b'],
  [{ shopURL: PICTURE }, PICTURE],
  [{ remark: 'dish.JPG?v=2' }, 'dish.JPG?v=2'],
  [{ remark: PICTURE, sort: 1 }, undefined],
])('the picture of %j is %s', (record, picture) => {
  expect(pickFirstGoodsImageStringFromRecord(record)).toBe(picture);
});
