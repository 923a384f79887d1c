import { waitFor } from '@testing-library/react-native';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { newGoodsLine } from './goodsLine';
import { recoverPictures } from './recoverPictures';
import { createTimePromoForm } from './timePromoForm';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test('a picture that the menu lacks is looked for elsewhere, once', async () => {
  const form = createTimePromoForm({ onSuccess: jest.fn(), isShown: () => true });
  await form.menu.load();
  const goods = form.menu.store.getState().goods.map((dish) => ({ ...dish, imageUrl: undefined }));
  form.menu.store.setState({ goods: goods.slice(0, 1).map((dish) => ({ ...dish, skuList: [] })) });
  const stop = recoverPictures(form, '1');
  form.change({ lines: goods.slice(0, 1).map(newGoodsLine) });
  const picture = () => form.store.getState().lines[0]?.thumbnailRawFromApi;
  await waitFor(() => expect(picture()).toMatch(/\.png/));

  form.changeLine(0, { thumbnailRawFromApi: undefined });
  await form.menu.load();
  expect(simulator.log.filter(({ path }) => path === PATHS.shopGoodListInfo)).toHaveLength(1);
  stop();
});
