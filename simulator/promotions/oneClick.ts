/*
 * Offers a shop things to advertise and makes posters for them. The target_type of a call picks
 * the shop itself, its running promotions or its dishes, and targetsOf builds that list afresh for
 * each call. A preview only records what the poster says, under a random name, and answers with an
 * address; the image route looks the name up and draws it on request. The recorded posters live in
 * one map per world.
 */
import { randomUUID } from 'node:crypto';
import type { ShopCall } from '../core/call';
import { readPlain } from '../core/envelope';
import { perWorld } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { yuan } from '../core/yuan';
import { pictureOf } from '../goods/catalogue';
import { menuOf, sizesOnSale } from '../goods/menu';
import { shopPicture } from '../shops/storefront';
import { drawPoster, type Poster } from './drawPoster';
import { stateOf } from './promotion';
import { promotionsOf } from './promotionBook';

const { post } = service('user_merchant');
/**
 * Posters are fetched as plain images by address, so they go through a service of their own with
 * open access.
 */
const pictures = service('imgsvc', { access: 'open', read: readPlain });
const path = (name: string) => `/pub/commercial/oneClickPromotion/${name}`;

/** Posters for a shop, its running promotions and the dishes that it sells. */
export const oneClickOperations = [
  post(path('targets'), (call) => ({
    list: targetsOf(call),
    templates: TEMPLATES.map(({ colours: _, ...template }) => template),
    locked: call.field('target_type') === '1',
  })),

  post(path('preview'), (call) => {
    // The target is looked up again in the current list, so a dish or promotion that has gone
    // since the list was shown is refused.
    const target = targetOf(call);
    // Template ids are numbers while call fields are text, hence the comparison as strings.
    const template = TEMPLATES.find(({ id }) => String(id) === call.field('template_id'));
    if (!template) throw new Refusal('海报模板不存在');
    const text = call.field('copy_text');
    // Counts whole characters, not UTF-16 units. The limit of 30 stays below the 42 at which the
    // poster would cut the text.
    if ([...text].length > 30) throw new Refusal('推广语最多 30 个字');
    // A fresh name for each preview keeps earlier poster addresses valid with their own content.
    const name = `${randomUUID()}.png`;
    postersOf(call).set(name, {
      shopName: call.shop.name,
      title: target.title,
      price: target.price,
      badge: target.badge || template.default_badge,
      text,
      picture: target.image,
      colours: template.colours,
    });
    // Nothing is drawn yet; the address leads to the poster route below.
    return { poster_url: `${call.origin}/services/imgsvc/poster/${name}`, copy_text: text };
  }),

  post(path('aiCopy'), (call) => {
    const { title, price } = targetOf(call);
    // Drops everything from the first bracket on, of full or half width: "牛肉面（大份）" becomes "牛肉面".
    const name = title.replace(/[（(].*$/, '');
    return {
      copy_text: price ? `${name}只要 ${price} 元，现点现做！` : `${name}等你来，下课就到！`,
    };
  }),

  pictures.get('/poster/{name}', async (call) => {
    // A name that this world never recorded answers 404.
    const poster = postersOf(call).get(call.field('name'));
    if (!poster) return new Response(null, { status: 404 });
    return new Response(await drawPoster(poster), { headers: { 'Content-Type': 'image/png' } });
  }),
];

/** Each is drawn when somebody looks at it. */
const postersOf = perWorld(() => new Map<string, Poster>());

interface Target {
  /**
   * Dish codes may be bigint, so ids are compared as strings.
   */
  id: string | bigint;
  title: string;
  desc: string;
  image?: string;
  badge: string;
  /**
   * Set for dishes only; without it the poster shows a welcome line and the copy leaves the price
   * out.
   */
  price?: string;
}

function targetOf(call: ShopCall): Target {
  const target = targetsOf(call).find(({ id }) => String(id) === call.field('target_id'));
  if (!target) throw new Refusal('推广对象不存在或已下架');
  return target;
}

function targetsOf(call: ShopCall): Target[] {
  const { shop, origin, now } = call;
  const image = shopPicture(shop, origin);
  switch (call.field('target_type')) {
    case '1':
      return [
        { id: String(shop.id), title: shop.name, desc: shop.introduction, image, badge: '店铺' },
      ];
    case '2':
      // Drafts have to be excluded by hand, because stateOf looks at times alone and would call a
      // draft running.
      return promotionsOf(call)
        .filter((promotion) => !promotion.isDraft && stateOf(promotion, now) === '8')
        .map(({ id, name }) => {
          return { id: String(id), title: name, desc: '活动进行中', image, badge: '活动' };
        });
    case '3':
      // A dish with no size on sale returns an empty list and so drops out.
      return menuOf(call).dishes.flatMap((dish) => {
        // The first size on sale sets the advertised price, even if others cost less.
        const [size] = sizesOnSale(dish);
        if (!size) return [];
        // Several pictures come joined by commas and the first is taken. With none, the poster
        // falls back to its default icon.
        const [picture] = pictureOf(dish, origin)?.split(',') ?? [];
        return [
          {
            id: dish.code,
            title: dish.name,
            desc: dish.detail || `已售 ${dish.sold} 份`,
            image: picture,
            badge: dish.sold > 500 ? '热卖' : '',
            price: yuan(size.price),
          },
        ];
      });
    default:
      // Every operation that looks up targets passes here, so an unknown type is refused for all
      // of them.
      throw new Refusal('推广对象类型有误');
  }
}

/**
 * The colours run from top to foot, and the second also colours the price. They are left out of
 * the list sent to the page.
 */
const TEMPLATES = [
  {
    id: 11,
    name: '醒目大图',
    code: 'big_picture',
    target_type: 0,
    default_badge: '店长推荐',
    colours: ['#69db7c', '#2b8a3e'],
  },
  {
    id: 12,
    name: '开学季',
    code: 'season',
    target_type: 0,
    default_badge: '开学特惠',
    colours: ['#9775fa', '#5f3dc4'],
  },
  {
    id: 13,
    name: '小程序卡片',
    code: 'mini_card',
    target_type: 0,
    default_badge: '扫码下单',
    colours: ['#ff8a5c', '#d9480f'],
  },
  {
    id: 14,
    name: '今日菜单',
    code: 'menu_today',
    target_type: 3,
    default_badge: '今日供应',
    colours: ['#4dabf7', '#1864ab'],
  },
] as const;
