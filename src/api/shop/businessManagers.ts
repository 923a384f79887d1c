import type { ApiResult } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiPost } from '../../net/requests';
import { digitsOnly, textOf } from '../../util/text';
import { readAnswer } from '../outcome';
import { filledText, id, recordReader, text, textOrEmpty } from '../read';
import { type ApiRecord, asApiRecord, entriesOf, isApiRecord } from '../values';

/** Somebody of the platform who looks after the shops of a region. */
export type SettleBusinessManagerItem = ReturnType<typeof readSettleBusinessManagerItem>;

const name = filledText('name', 'manager_name');
const region = filledText('region_key', 'region');
const mobile = filledText('mobile', 'mp', 'phone');
const uid = text(id('uid', 'user_id', 'tim_user_id'));

export const readSettleBusinessManagerItem = recordReader({
  region_key: (row) => region(row) ?? 'south',
  region_name: (row) =>
    filledText('region_name', 'tab_label')(row) ??
    (region(row) === 'north' ? '北区商户' : '南区商户'),
  name: (row) => name(row) ?? '业务经理',
  title: (row) => filledText('title', 'role', 'job')(row) ?? '业务经理',
  work_time: (row) => filledText('work_time', 'hours')(row) ?? '周一至周五 09:00-18:00',
  /** Digits only; empty where nobody can be called. */
  mobile: (row) => digitsOnly(mobile(row) ?? ''),
  /** By which the chat knows them; empty where there is no chat. */
  uid: (row) => uid(row)?.trim() ?? '',
});

const isSomebody = (row: ApiRecord) => !!(name(row) || mobile(row) || uid(row));

export interface BusinessManagers {
  /** The region of this shop, as far as the platform knows. */
  default_region: string;
  /** What one may ask them. */
  help_list: string[];
  list: SettleBusinessManagerItem[];
}

export async function fetchSettleBusinessManager(): Promise<ApiResult<BusinessManagers>> {
  const answer = await apiPost('user_merchant', PATHS.settleBusinessManager, {});
  return readAnswer(answer, (payload) => {
    const { help_list, helpList, helps, list, items, managers, ...others } = asApiRecord(payload);
    return {
      default_region: textOrEmpty('default_region')(others),
      help_list: entriesOf(help_list ?? helpList ?? helps)
        .map((help) => textOf(help).trim())
        .filter(Boolean),
      list: entriesOf(list ?? items ?? managers)
        .filter(isApiRecord)
        .filter(isSomebody)
        .map(readSettleBusinessManagerItem),
    };
  });
}

/** Who looks after the shops of a school. No screen asks: merchants find their manager by region. */
export type ManagerContact = ReturnType<typeof readContact>;

const readContact = recordReader({
  mp: text('mp'),
  wechat: text('wechat'),
  /** By which the chat knows them. */
  timUserId: filledText('tim_user_id', 'im_user_id'),
});

export async function managerContactInfo(school_id: string): Promise<ApiResult<ManagerContact>> {
  const answer = await apiPost('user_merchant', PATHS.managerContactInfo, { school_id });
  return readAnswer(answer, readContact);
}
