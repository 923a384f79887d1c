import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { resolveBusinessCode } from '../../api/accounts/accountRoles';
import { getAggrToast } from '../../api/accounts/aggrToast';
import { createLoad } from '../../records/load';
import { namesUnderWay } from '../../records/underWay';
import { settings } from '../../settings';
import { useAccount } from '../../shop/account';
import { Button } from '../../ui/Button';
import { showConfirm, showTip } from '../../ui/dialogs';
import { TapPause } from '../../ui/layers/TapPause';
import { RowCard, ValueRow } from '../../ui/lists/ValueRow';
import { PageScroll } from '../../ui/PageScroll';
import { INK } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import {
  openPrivacyPolicy,
  openUrlSafe,
  openUserAgreement,
  PRIVACY_POLICY_TITLE,
} from '../../ui/webPages/webPages';
import { openBusinessTerms } from './businessTerms';

/** The pages that the settings lead to. */
export type SettingsPage = 'voice' | 'softwareInfo' | 'deleteAccount';

interface SettingsScreenProps {
  onOpen: (page: SettingsPage) => void;
  onLogout: () => void;
  onBack: () => void;
}

/** Legal texts, the app's version, and the ways out of the account. */
export function SettingsScreen({ onOpen, onLogout, onBack }: SettingsScreenProps) {
  const merchant = useAccount();
  const [toast] = useState(() => createLoad(getAggrToast));
  useEffect(() => void toast.load(), [toast]);
  const notice = useStore(toast.store, ({ data }) => data?.is_toast ?? 1);
  const showsBusinessTerms = notice !== 1 && resolveBusinessCode(merchant) !== '10005';

  return (
    <TabPage title="软件设置" onBack={onBack}>
      <PageScroll>
        <RowCard>
          <ValueRow
            title="语音设置"
            accessibilityHint="点按两次进入语音提示与通知相关设置"
            onPress={() => onOpen('voice')}
          />
          <ValueRow
            title="软件信息"
            accessibilityHint="点按两次查看应用名称、版本号与备案信息"
            onPress={() => onOpen('softwareInfo')}
          />
        </RowCard>
        <RowCard>
          {showsBusinessTerms && (
            <DocumentRow title="禾嘉乐-校园订餐业务条款" onOpen={openBusinessTerms} />
          )}
          <DocumentRow
            title="禾嘉乐用户服务协议"
            onOpen={() => openUserAgreement(tellFailure('无法打开用户服务协议'))}
          />
          <DocumentRow
            title={PRIVACY_POLICY_TITLE}
            onOpen={() => openPrivacyPolicy(tellFailure('无法打开隐私政策'))}
          />
          <DocumentRow
            title="禾嘉乐商家管理办法"
            onOpen={() =>
              openUrlSafe(
                `${settings.pageHost}/theme/v1/h5/protocol/qivMerchantsMeasures.html`,
                tellFailure('无法打开链接'),
              )
            }
          />
        </RowCard>
        <RowCard>
          <ValueRow
            title="注销账号"
            accessibilityHint="点按两次进入注销流程，注销后账号数据将按规则处理，请谨慎操作"
            onPress={() => onOpen('deleteAccount')}
          />
        </RowCard>
        <RowCard>
          <Button
            look="text"
            color={INK.text}
            label="退出登录"
            accessibilityHint="点按两次后将弹出确认框，确认后退出当前账号并需重新登录"
            onPress={() => showConfirm('是否确定退出登录', unanswered(), onLogout)}
          />
        </RowCard>
      </PageScroll>
      <TapPause after={showsBusinessTerms} />
    </TabPage>
  );
}

/** What the merchant should wait for: after the logout nobody hears how it ended. */
function unanswered(): string {
  const names = namesUnderWay();
  return names.length > 0 ? `有操作尚无结果，退出后可能未完成：\n${names.join('\n')}` : '';
}

function DocumentRow({ title, onOpen }: { title: string; onOpen: () => void }) {
  return (
    <ValueRow
      title={title}
      accessibilityRole="link"
      accessibilityHint="点按两次打开网页阅读完整条款"
      onPress={onOpen}
    />
  );
}

const tellFailure = (text: string) => () => showTip('提示', text);
