import { tokenOf } from '../core/caller';
import { perWorld } from '../core/perShop';
import { SCHOOL } from '../core/seeds';
import type { Shop } from '../core/shop';
import type { World } from '../core/world';
import { adoptLicences } from '../shops/licences';
import type { Application } from './application';
import { applicationsOf } from './applications';

/** Judges an application and says what must be mended; who passes has an account with a shop. */
export function reviewApplication(world: World, application: Application): string[] {
  const next = nextReviewOf({ world });
  const reasons = next.reasons ?? faultsOf(application, world.now());
  next.reasons = undefined;
  decide(world, application, reasons);
  return reasons;
}

/**
 * What the platform's staff say. With a mobile they decide on that application now, else on the next
 * one that is handed in. Without a reason they agree.
 */
export function steerReview(
  world: World,
  { mobile, reasons = [] }: { mobile?: string; reasons?: string[] },
): void {
  if (mobile === undefined) {
    nextReviewOf({ world }).reasons = reasons;
    return;
  }
  const application = applicationsOf({ world }).find((each) => each.mobile === mobile);
  if (!application) throw new Error(`Nobody applies with the mobile ${mobile}.`);
  decide(world, application, reasons);
}

/** What an approved applicant logs in with. */
export function sessionOf(world: World, { mobile }: Application) {
  const account = world.accountOf(mobile);
  return (
    account && { token: tokenOf(account), shop_id: account.shopIds[0], account_id: account.id }
  );
}

const nextReviewOf = perWorld((): { reasons?: string[] } => ({}));

function decide(world: World, application: Application, reasons: string[]): void {
  const isPassed = reasons.length === 0;
  application.stage = isPassed ? 4 : 3;
  application.auditStatus = isPassed ? 1 : 2;
  application.reason = reasons.join('\n');
  if (!isPassed) return;
  if (application.shopId === undefined) openShop(world, application);
  if (!application.tasksDone.includes('apply')) application.tasksDone.push('apply');
}

function faultsOf({ saved }: Application, now: Date): string[] {
  const reasons: string[] = [];
  const business = firstEntryOf(saved.license_list);
  const food = firstEntryOf(saved.food_license_list);
  if (!business.license) reasons.push('请上传营业执照');
  if (!food.food_license) reasons.push('请上传食品经营许可证');
  if (isOver(business.license_expire, now)) reasons.push('营业执照已过有效期，请上传最新版本');
  if (isOver(food.food_license_expire, now)) {
    reasons.push('食品经营许可证已过有效期，请上传最新版本');
  }
  return reasons;
}

function firstEntryOf(list: unknown): Record<string, unknown> {
  return typeof list === 'string' ? (JSON.parse(list)[0] ?? {}) : {};
}

function isOver(expiry: unknown, now: Date): boolean {
  return typeof expiry === 'string' && new Date(expiry.replace(' ', 'T')) < now;
}

export function openShop(world: World, application: Application): Shop {
  const { saved } = application;
  const isProvider = Number(saved.type) === 6;
  const id = Math.max(...world.shops.map((shop) => shop.id)) + 1;
  const shop: Shop = {
    schoolId: Number(saved.school_id ?? SCHOOL.schoolId),
    schoolName: String(saved.school_name ?? SCHOOL.schoolName),
    id,
    name: String(saved.shop_name ?? ''),
    businessCode: isProvider ? '10006' : '10005',
    groveKeeper: false,
    serviceProvider: isProvider,
    market: false,
    deliveryType: isProvider ? '0' : '1',
    commercialId: id - 1_018_000,
    commercialName: String(firstEntryOf(saved.license_list).org_name ?? ''),
    category: '',
    isOpen: false,
    hasPickupScreen: false,
    isNew: true,
    hasAgreement: false,
    address: String(saved.address ?? ''),
    serviceTel: String(saved.service_tel ?? ''),
    announcement: '',
    introduction: '',
    printer: undefined,
  };
  world.shops.push(shop);
  world.accountOf(application.mobile)?.shopIds.push(id);
  application.shopId = id;
  adoptLicences({ shop, world }, saved);
  return shop;
}
