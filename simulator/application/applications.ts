import type { OpenCall } from '../core/call';
import { perWorld } from '../core/perShop';
import { Refusal } from '../core/refusal';
import type { Shop } from '../core/shop';
import type { World } from '../core/world';
import type { Application } from './application';
import { seededApplications } from './seededApplications';

export const applicationsOf = perWorld(seededApplications);

/** Of a merchant who has only just begun the platform knows no paper and no account. */
export function hasApplied({ shop, world }: { shop: Shop; world: World }): boolean {
  return !shop.isNew || applicationsOf({ world }).some(({ shopId }) => shopId === shop.id);
}

/** The application that a call is about: only the mobile names it. */
export function applicationOf(call: OpenCall): Application {
  const application = findApplication(call);
  if (!application) throw new Refusal('未查询到入驻信息');
  return application;
}

export function findApplication(call: OpenCall): Application | undefined {
  return applicationsOf(call).find(({ mobile }) => mobile === call.field('mp').trim());
}
