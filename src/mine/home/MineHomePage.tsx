import { useState } from 'react';
import { Image, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { AccountInfo } from '../../api/accounts/accountInfo';
import { getAccountRoles } from '../../api/accounts/accountRoles';
import { shopList } from '../../api/shop/shopProfile';
import { getRuntimeAppShortVersion } from '../../net/envelope';
import { createWholeList } from '../../records/wholeList';
import { requestMerchantImConversationsRefresh } from '../../session/messagingRoutines';
import { settings } from '../../settings';
import { account, useAccount } from '../../shop/account';
import { BarButton } from '../../ui/BarButton';
import { CountBadge } from '../../ui/CountBadge';
import { showTip } from '../../ui/dialogs';
import { type ImageKey, imageSourceMap } from '../../ui/images';
import { PullToRefresh } from '../../ui/lists/PullToRefresh';
import { usePull } from '../../ui/lists/usePull';
import { RowCard, ValueRow } from '../../ui/lists/ValueRow';
import { useReturn } from '../../ui/Place';
import { CARD, COLORS, INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { useTabBarRoom } from '../../ui/TabHomeView';
import { openUrlSafeWithTitle } from '../../ui/webPages/webPages';
import { useManagerUnread } from '../manager/useManagerUnread';
import type { MinePage, MinePageName } from '../minePages';
import { PayoutAccountRow } from '../payouts/PayoutAccountRow';
import { payoutAccount } from '../payouts/payoutAccount';
import { ShopSwitchSheet } from '../shopSwitch/ShopSwitchSheet';
import { menuRowsOf } from './menuRows';
import { QUICK_ENTRIES_OVERLAP, ShopHeader } from './ShopHeader';

interface MineHomePageProps {
  onOpen: (page: MinePage) => void;
}

/** The home of the merchant's own tab: the shop, and the ways to all that can be set for it. */
export function MineHomePage({ onOpen }: MineHomePageProps) {
  const merchant = useAccount();
  const { top } = useSafeAreaInsets();
  const pull = usePull(reload);
  const [shops] = useState(() =>
    createWholeList({ load: shopList, keyOf: ({ id }) => id, failed: '加载店铺列表失败，请重试' }),
  );
  const [isChoosingShop, setChoosingShop] = useState(false);
  const paddingBottom = useTabBarRoom() + SPACE.l;
  useReturn(reload);

  return (
    <View style={styles.page}>
      <ScrollView
        refreshControl={<PullToRefresh {...pull} />}
        contentContainerStyle={{ paddingBottom }}
      >
        <ShopHeader onSwitchShop={() => setChoosingShop(true)} />
        <View style={styles.cards}>
          <View style={styles.quickEntries}>
            <QuickEntry
              name="店铺管理"
              hint="编辑店铺资料与配送等"
              picture="qiv_shop_manager_icon"
              onOpen={onOpen}
            />
            <QuickEntry
              name="打印设置"
              hint="点按两次进入打印设置"
              picture="qiv_printer_icon"
              onOpen={onOpen}
            />
          </View>
          <RowCard>
            {menuRowsOf(merchant).map((name) => (
              <MenuRow key={name} name={name} merchant={merchant} onOpen={onOpen} />
            ))}
          </RowCard>
          {getAccountRoles(merchant).isGroveKeeper && (
            <RowCard>
              <MenuRow name="守苑人打款明细" onOpen={onOpen} />
              <PayoutAccountRow onPress={() => onOpen({ name: '支付宝账号' })} />
            </RowCard>
          )}
        </View>
        <Text style={styles.version}>当前版本 V{getRuntimeAppShortVersion()}</Text>
      </ScrollView>
      <View style={[styles.bar, { paddingTop: top }]}>
        <BarButton label="帮助" accessibilityHint="点按两次打开帮助说明页面" onPress={openHelp} />
        <BarButton
          label="设置"
          accessibilityHint="点按两次进入软件设置"
          onPress={() => onOpen({ name: 'settings' })}
        />
      </View>
      {isChoosingShop && <ShopSwitchSheet shops={shops} onClose={() => setChoosingShop(false)} />}
    </View>
  );
}

function reload(): Promise<unknown> {
  requestMerchantImConversationsRefresh();
  const { isGroveKeeper } = getAccountRoles(account.store.getState().data);
  return Promise.all([account.load(), isGroveKeeper && payoutAccount.load()]);
}

function openHelp(): void {
  openUrlSafeWithTitle(`${settings.pageHost}/theme/v1/h5/saas/help.html`, '帮助', () =>
    showTip('提示', '无法打开帮助页面'),
  );
}

interface MenuRowProps {
  name: MinePageName;
  merchant?: AccountInfo;
  onOpen: (page: MinePage) => void;
}

function MenuRow({ name, merchant, onOpen }: MenuRowProps) {
  const managerMessages = useManagerUnread();
  const row = {
    title: name,
    accessibilityHint: '打开详情',
    onPress: () => onOpen({ name }),
  };
  switch (name) {
    case '当前账号':
      return <ValueRow title={name} value={merchant?.mp} />;
    case '联系业务经理':
      return (
        <ValueRow
          {...row}
          accessibilityLabel={managerMessages ? `${name}，${managerMessages}条未读` : name}
          badge={<CountBadge count={managerMessages} />}
        />
      );
    case '我的收款账户':
      return <ValueRow {...row} value={merchant?.saas_bank_status === '0' ? '去绑定' : ''} />;
    default:
      return <ValueRow {...row} />;
  }
}

interface QuickEntryProps {
  name: MinePageName;
  hint: string;
  picture: ImageKey;
  onOpen: (page: MinePage) => void;
}

function QuickEntry({ name, hint, picture, onOpen }: QuickEntryProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name}
      accessibilityHint={hint}
      onPress={() => onOpen({ name })}
      style={({ pressed }) => [styles.quickEntry, pressed && styles.pressed]}
    >
      <Image source={imageSourceMap[picture]} style={styles.quickPicture} />
      <Text style={styles.quickName}>{name}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: SHADE.page },
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: SPACE.xs,
    // The header goes away below it.
    backgroundColor: COLORS.primary,
  },
  cards: { gap: SPACE.m, marginTop: -QUICK_ENTRIES_OVERLAP, paddingHorizontal: SPACE.m },
  quickEntries: { ...CARD, flexDirection: 'row', overflow: 'hidden' },
  quickEntry: { flex: 1, alignItems: 'center', gap: SPACE.s, paddingVertical: SPACE.l },
  pressed: { backgroundColor: SHADE.ground },
  quickPicture: { width: 32, height: 32 },
  quickName: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  version: {
    marginTop: SPACE.xl,
    color: INK.secondary,
    fontSize: TEXT.small,
    textAlign: 'center',
  },
});
