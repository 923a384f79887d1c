import { readPlain } from '../core/envelope';
import { perWorld } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';

const { post } = service('ad_java', { access: 'open', read: readPlain });

/** The banners that a school's merchants see. */
export const advertisementOperations = [
  post('/ad/app/getList.do', ({ field, origin }) => {
    if (!field('schoolId') || field('locationId') !== '137') throw new Refusal('参数有误');
    return {
      list: BANNERS.map(({ picture, page, ...banner }) => ({
        ...banner,
        imageUrl: `${origin}/h5/pictures/${picture}.png?w=780&h=250&words=${encodeURIComponent(banner.title)}`,
        data: JSON.stringify(page ? { url: `${origin}/h5${page}`, title: banner.title } : {}),
      })),
    };
  }),

  post('/ad/app/click.do', (call) => {
    const clicks = clicksOf(call);
    const id = call.field('adId');
    clicks.set(id, (clicks.get(id) ?? 0) + 1);
  }),
];

/** How often each banner was pressed. */
const clicksOf = perWorld(() => new Map<string, number>());

const BANNERS = [
  {
    adId: '90417',
    type: '1',
    title: '开学季满减活动报名',
    picture: 'party-popper-e8590c',
    page: '/theme/v1/h5/protocol/selfMarketing.html',
  },
  {
    adId: '90418',
    type: '1',
    title: '出餐小技巧',
    picture: 'chef-hat-2b8a3e',
    page: '/theme/v1/h5/saas/help.html',
  },
  { adId: '90425', type: '2', title: '店铺评分周报', picture: 'star-1971c2', page: '' },
];
