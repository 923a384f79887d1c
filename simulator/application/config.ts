import { service } from '../core/service';

const { get } = service('user_merchant', { access: 'token' });

/** What the platform's staff have set for all shops. */
export const configOperations = [
  get('/pub/config/getConfig', ({ field }) => CONFIG[field('config_key')] ?? {}),
];

const CONFIG: Record<string, unknown> = {
  /** "true" hides the packages that a shop can buy. */
  shop_extend: { is_hide: 'false' },
};
