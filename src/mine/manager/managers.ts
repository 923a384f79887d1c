import type { MerchantImConversation } from '../../api/chat/conversations';
import {
  type BusinessManagers,
  fetchSettleBusinessManager,
  readSettleBusinessManagerItem,
  type SettleBusinessManagerItem,
} from '../../api/shop/businessManagers';
import { conversations } from '../../messaging/chat/merchantIm';
import { settings } from '../../settings';
import { act } from '../../ui/act';
import { showCustomConfirm, showTip } from '../../ui/dialogs';
import { openUrlSafe } from '../../ui/webPages/webPages';
import { wording } from '../../util/wording';

const HELP = ['解答入驻、结算与活动问题', '提供门店运营与推广建议', '协助处理紧急经营问题'];

/** Whom one can call when the service names nobody, or does not answer. */
const KNOWN_MANAGERS: BusinessManagers = {
  default_region: 'south',
  help_list: HELP,
  list: [
    { region: 'south', role: '南区业务经理', ...settings.businessManagers.south },
    { region: 'north', role: '北区业务经理', ...settings.businessManagers.north },
  ].map(readSettleBusinessManagerItem),
};

export async function findManagers() {
  const { data } = await fetchSettleBusinessManager();
  const managers = data?.list.length ? data : KNOWN_MANAGERS;
  return {
    success: true as const,
    data: { ...managers, help_list: managers.help_list.length ? managers.help_list : HELP },
  };
}

export function callManager({ name, mobile }: SettleBusinessManagerItem): void {
  if (!mobile) {
    showTip('提示', '暂无业务经理电话');
    return;
  }
  showCustomConfirm('拨打业务经理', `确认拨打 ${name} ${mobile}？`, '取消', '拨打', () =>
    openUrlSafe(`tel:${mobile}`, () => showTip('提示', '无法拨打电话')),
  );
}

/** Names the connecting for `useActing`. */
export const MANAGER_CHAT = 'manager chat';

export function chatWithManager(
  manager: SettleBusinessManagerItem,
  onOpen: (conversation: MerchantImConversation) => void,
): void {
  if (!manager.uid) {
    showTip('提示', wording('暂无业务经理 IM 账号', '该业务经理暂不支持在线聊天'));
    return;
  }
  void act({
    on: MANAGER_CHAT,
    send: () => conversations.openManagerChat(manager),
    refused: '连接失败，请稍后再试',
    onDone: (conversation) => conversation && onOpen(conversation),
  });
}
