import { readPlain } from '../core/envelope';
import { service } from '../core/service';
import { shopPicture } from '../shops/storefront';

const { get } = service('user_merchant');
const weChat = service('wechat', { access: 'open', read: readPlain });

/** The card of a shop, and WeChat, to which a browser sends it. */
export const shopShareOperations = [
  get('/pub/shop/share', ({ shop, origin }) => ({
    title: shop.name,
    description: shop.introduction,
    webpageUrl: `${origin}/h5/theme/v1/h5/share.html?shop_id=${shop.id}`,
    userName: 'gh_7c1f0e5a92b4',
    path: `pages/shop/index?shop_id=${shop.id}`,
    thumbData: shopPicture(shop, origin),
  })),

  weChat.post('/shareMiniProgram', () => Response.json(true)),
  weChat.post('/shareWebpage', () => Response.json(true)),
];
