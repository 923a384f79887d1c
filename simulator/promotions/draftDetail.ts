import { service } from '../core/service';
import { stamp } from '../core/stamp';
import { promotionOf } from './promotionBook';
import { type PromotedGoods, savedGoods } from './timeLimited';

const { get } = service('promotion_base');

export const draftDetailOperations = [
  /** A draft or a promotion as it was saved, to go on with it, change it or copy it. */
  get('/pub/shop/promotionDraftDetail', (call) => {
    const { id, type, name, beginsAt, endsAt, body } = promotionOf(call);
    const { shop_id, begin_time, end_time, promotion_id, goods_list, ...saved } = body;
    return {
      ...saved,
      ...(goods_list ? { goods_list: savedGoods(call, goods_list as PromotedGoods[]) } : {}),
      promotion_id: id,
      type,
      promotion_name: name,
      promotion_begin_time: stamp(beginsAt),
      promotion_end_time: stamp(endsAt),
      // The service is of two minds about it.
      time_setting: id % 2 ? JSON.stringify(saved.time_setting) : saved.time_setting,
    };
  }),
];
