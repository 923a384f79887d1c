import { readPlain } from '../core/envelope';
import { perWorld } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import type { Application } from './application';
import { applicationOf } from './applications';

const { get, post } = service('user_merchant', { access: 'open' });

const CALLBACK = '/pub/commercial/faceidCallback';

/** The last step of an application: an outside provider looks whether the applicant is who they say. */
export const faceCheckOperations = [
  post('/pub/commercial/faceidStart', (call) => {
    const application = applicationOf(call);
    if ((application.stage ?? 5) < 4) throw new Refusal('请先通过资质审核');
    const orders = ordersOf(call);
    const orderNo = `FACE${String(orders.size + 1).padStart(8, '0')}`;
    orders.set(orderNo, application);
    const url = `${call.origin}/services/user_merchant${CALLBACK}`;
    const page = new URLSearchParams({ url, orderNo });
    return { orderNo, url, h5_url: `${call.origin}/h5/faceCheck?${page}` };
  }),

  get(
    CALLBACK,
    (call) => {
      const application = ordersOf(call).get(call.field('orderNo'));
      if (!application) throw new Refusal('核身订单不存在');
      if (call.field('code') !== '0') throw new Refusal('人脸核身未通过，请重试');
      application.stage = 5;
      return new Response('<!doctype html><title>人脸核身</title><p>核身已完成</p>', {
        headers: { 'Content-Type': 'text/html; charset=utf-8' },
      });
    },
    { read: readPlain },
  ),
];

const ordersOf = perWorld(() => new Map<string, Application>());
