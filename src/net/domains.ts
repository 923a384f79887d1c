import { getItem, setItem } from '../platform/keyValueStore';
import {
  resetMerchantImForDomainChange,
  syncMerchantPushRegistration,
} from '../session/messagingRoutines';
import { settings } from '../settings';
import { leadingInt } from '../util/numbers';

type Hosts = typeof settings.hosts.release & { goods_ic?: string };
export type ServiceKey = keyof Hosts | 'uploadImage';
type Bases = Readonly<Record<ServiceKey, string>>;

export enum DomainType {
  RELEASE = 0,
  TEST = 1,
  DEV = 2,
  STAGE = 3,
}

/** Whether the environment may be chosen: never in a release build. */
export const RELEASE_ENV_SWITCH_ENABLED = __DEV__;
export const RELEASE_DEFAULT_DOMAIN_PRESET = 'release';
export const STORAGE_KEY_DOMAIN_TYPE = 'Domaintype';

const { release, stage, test, dev } = settings.hosts;

const PRESETS: Readonly<Record<DomainType, Bases>> = {
  [DomainType.RELEASE]: basesOf(release),
  [DomainType.TEST]: basesOf(test),
  [DomainType.DEV]: basesOf({ ...test, ...dev }),
  [DomainType.STAGE]: basesOf({ ...release, ...stage }),
};

const LABELS: Readonly<Record<DomainType, string>> = {
  [DomainType.RELEASE]: '正式环境appStore(默认)',
  [DomainType.TEST]: '测试环境',
  [DomainType.DEV]: '开发环境',
  [DomainType.STAGE]: '预正式环境Stage',
};

/**
 * The base address of each service in the current environment. Read it when a request is built
 * and keep no copy: it changes with the environment.
 */
export const DOMAINS: Record<ServiceKey, string> = { ...PRESETS[DomainType.RELEASE] };

let appliedType = DomainType.RELEASE;

/** Chooses and applies the environment at start-up: the stored one where choosing is allowed. */
export async function initDomainEnvironmentFromStorage(): Promise<DomainType> {
  const type = await storedType().catch(lockedType);
  applyDomainType(type);
  return type;
}

/** Makes a type the current environment and lets messaging move there too. */
export function applyDomainType(type: DomainType): void {
  appliedType = type;
  applyDomainsToConfig(PRESETS[type]);
  void resetMerchantImForDomainChange();
  void syncMerchantPushRegistration();
}

export function applyDomainsToConfig(preset: Bases): void {
  Object.assign(DOMAINS, preset);
}

/** Stores and applies a chosen type; a release build stays where it is. */
export async function persistDomainType(type: DomainType): Promise<void> {
  if (!RELEASE_ENV_SWITCH_ENABLED) {
    applyDomainType(lockedType());
    return;
  }
  await setItem(STORAGE_KEY_DOMAIN_TYPE, String(type));
  applyDomainType(type);
}

export function getAppliedDomainType(): DomainType {
  return appliedType;
}

export function isDomainEnvSwitchEnabled(): boolean {
  return RELEASE_ENV_SWITCH_ENABLED;
}

export function domainTypeLabel(type: DomainType): string {
  return LABELS[type] ?? '未知环境';
}

export function releasePresetToDomainType(name: string): DomainType {
  switch (name) {
    case 'release':
      return DomainType.RELEASE;
    case 'dev':
      return DomainType.DEV;
    case 'stage':
      return DomainType.STAGE;
    default:
      return DomainType.TEST;
  }
}

async function storedType(): Promise<DomainType> {
  if (!RELEASE_ENV_SWITCH_ENABLED) return lockedType();
  const stored = await getItem(STORAGE_KEY_DOMAIN_TYPE);
  if (!stored) {
    await setItem(STORAGE_KEY_DOMAIN_TYPE, String(lockedType()));
    return lockedType();
  }
  const type = leadingInt(stored);
  return type !== undefined && type in PRESETS ? type : lockedType();
}

function lockedType(): DomainType {
  return releasePresetToDomainType(RELEASE_DEFAULT_DOMAIN_PRESET);
}

function basesOf(hosts: Hosts): Bases {
  return {
    ...hosts,
    // Goods lists live with the merchant service, except where they have a host of their own.
    goods_ic: hosts.goods_ic ?? hosts.user_merchant,
    // Every path begins with "/" too; the SMS service expects both.
    smsj: `${hosts.smsj}/`,
    uploadImage: `${hosts.imgsvc}/img/upload/${settings.keys.uploadToken}/multifile/multipart`,
    transport: `${hosts.transport}/transport`,
    search_center: `${hosts.search_center}/search`,
    im_logic: `${hosts.im_logic}/im`,
  };
}
