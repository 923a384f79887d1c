import { useEffect } from 'react';
import { ActivityIndicator, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { shownOfShop } from '../../api/accounts/accountInfo';
import { getAccountRoles } from '../../api/accounts/accountRoles';
import type { ApiFailure } from '../../net/answer';
import { performShopShareSystemFallback, SHOP_CARD } from '../../promotions/share/shareShop';
import { prefetchShopSharePayload } from '../../promotions/share/shopSharePayload';
import { useActing } from '../../records/underWay';
import { backToLogin } from '../../session/appEvents';
import { account } from '../../shop/account';
import { BalancedText } from '../../ui/BalancedText';
import { Button } from '../../ui/Button';
import { type ImageKey, imageSourceMap } from '../../ui/images';
import { OnOffSwitch } from '../../ui/OnOffSwitch';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { isShopOpen, SHOP_OPEN, setShopOpen } from './shopOpen';

/** So far does the card with the quick entries reach up into the header. */
export const QUICK_ENTRIES_OVERLAP = 36;

/** Which shop this is, whether it is open, and the ways to another shop and to its customers. */
export function ShopHeader({ onSwitchShop }: { onSwitchShop: () => void }) {
  const { top } = useSafeAreaInsets();
  const { data: shop, isLoading, failure } = useStore(account.store);
  const { isGroveKeeper, showSaasShareButton } = getAccountRoles(shop);
  const picture = shownOfShop(shop, 'pic');
  const name =
    shownOfShop(shop, 'shop_name') || (!isLoading && failure ? reasonOf(failure) : '加载中...');
  const kind = isGroveKeeper ? '守苑人' : shop?.req_type === '1' ? '超市类型店铺' : undefined;
  const spokenKind = isGroveKeeper ? '。身份标签 守苑人' : kind ? `。${kind}` : '';
  const isSharing = useActing(SHOP_CARD) !== undefined;
  useEffect(() => {
    if (showSaasShareButton) void prefetchShopSharePayload();
  }, [showSaasShareButton]);

  return (
    <View style={[styles.header, { paddingTop: top + TOUCH + SPACE.s }]}>
      <View accessible accessibilityLabel={`${name}${spokenKind}`} style={styles.identity}>
        <Image
          source={picture ? { uri: picture } : imageSourceMap.shop_info_icon}
          style={styles.picture}
        />
        <View style={styles.texts}>
          <BalancedText style={styles.name}>{name}</BalancedText>
          {kind && <Text style={styles.kind}>{kind}</Text>}
        </View>
      </View>
      <View style={styles.actions}>
        {shop && <OpenSwitch isOpen={isShopOpen(shop)} />}
        {failure?.kind === 'loginExpired' && (
          <Button
            look="outlined"
            size="small"
            color={SHADE.white}
            label="重新登录"
            onPress={backToLogin.emit}
          />
        )}
        <View style={styles.ways}>
          {shop?.is_jump !== undefined && shop.is_jump !== '0' && (
            <HeaderButton
              label="切换店铺"
              hint="点按两次切换到其他店铺"
              picture="qiv_toggle_icon"
              onPress={onSwitchShop}
            />
          )}
          {showSaasShareButton && (
            <HeaderButton
              label="分享"
              spoken="分享店铺"
              hint="点按两次通过微信分享店铺小程序"
              picture="qiv_share_icon"
              isBusy={isSharing}
              onPress={performShopShareSystemFallback}
            />
          )}
        </View>
      </View>
    </View>
  );
}

function reasonOf({ kind }: ApiFailure): string {
  return kind === 'loginExpired' ? '登录已过期，请重新登录' : '加载失败，请下拉刷新';
}

function OpenSwitch({ isOpen }: { isOpen: boolean }) {
  const isChanging = useActing(SHOP_OPEN) !== undefined;
  const state = isOpen ? '营业中' : '打烊中';
  return (
    // For a finger the whole pill is the switch, for a screen reader the switch alone.
    <Pressable
      accessible={false}
      tabIndex={-1}
      disabled={isChanging}
      onPress={() => void setShopOpen(!isOpen)}
      style={styles.openSwitch}
    >
      <OnOffSwitch
        accessibilityLabel={`营业状态，当前${state}`}
        accessibilityHint="点按两次切换营业或打烊"
        value={isOpen}
        disabled={isChanging}
        onValueChange={(next) => void setShopOpen(next)}
      />
      <View aria-hidden>
        <Text style={[styles.state, isChanging && styles.changing]}>{state}</Text>
        {isChanging && <ActivityIndicator color={COLORS.primary} style={StyleSheet.absoluteFill} />}
      </View>
    </Pressable>
  );
}

interface HeaderButtonProps {
  label: string;
  spoken?: string;
  hint: string;
  picture: ImageKey;
  isBusy?: boolean;
  onPress: () => unknown;
}

function HeaderButton({ label, spoken = label, hint, picture, ...button }: HeaderButtonProps) {
  const { isBusy, onPress } = button;
  return (
    <Button
      look="outlined"
      size="small"
      color={SHADE.white}
      label={label}
      accessibilityLabel={spoken}
      accessibilityHint={hint}
      busy={isBusy}
      onPress={onPress}
    >
      <Image source={imageSourceMap[picture]} tintColor={SHADE.white} style={styles.icon} />
    </Button>
  );
}

const styles = StyleSheet.create({
  header: {
    gap: SPACE.m,
    paddingHorizontal: SPACE.m,
    paddingBottom: QUICK_ENTRIES_OVERLAP + SPACE.l,
    borderBottomLeftRadius: 28,
    borderBottomRightRadius: 28,
    backgroundColor: COLORS.primary,
  },
  identity: { flexDirection: 'row', alignItems: 'center', gap: SPACE.l },
  picture: { width: 80, height: 80, borderRadius: RADIUS.card, backgroundColor: SHADE.white },
  texts: { flex: 1, alignItems: 'flex-start', gap: SPACE.s },
  name: { color: SHADE.white, fontSize: TEXT.title, fontWeight: '700' },
  kind: {
    paddingHorizontal: SPACE.s,
    paddingVertical: 2,
    borderRadius: RADIUS.small,
    overflow: 'hidden',
    backgroundColor: SHADE.white,
    color: INK.link,
    fontSize: TEXT.small,
  },
  actions: {
    minHeight: TOUCH,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: SPACE.s,
  },
  openSwitch: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingHorizontal: SPACE.m,
    borderRadius: RADIUS.round,
    backgroundColor: SHADE.white,
  },
  state: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  changing: { opacity: 0 },
  ways: { flexDirection: 'row', gap: SPACE.s },
  icon: { width: 14, height: 14 },
});
