import { Image, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { AccountInfo } from '../../api/accounts/accountInfo';
import { getAccountRoles } from '../../api/accounts/accountRoles';
import { performShopShareSystemFallback, SHOP_CARD } from '../../promotions/share/shareShop';
import { useActing } from '../../ui/act';
import { Button } from '../../ui/Button';
import { type ImageKey, imageSourceMap } from '../../ui/images';
import { OnOffSwitch } from '../../ui/OnOffSwitch';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { SHOP_OPEN, setShopOpen } from './shopOpen';

/** So far does the card with the quick entries reach up into the header. */
export const QUICK_ENTRIES_OVERLAP = 36;

interface ShopHeaderProps {
  account?: AccountInfo;
  onSwitchShop: () => void;
}

/** Which shop this is, whether it is open, and the ways to another shop and to its customers. */
export function ShopHeader({ account, onSwitchShop }: ShopHeaderProps) {
  const { top } = useSafeAreaInsets();
  const { isGroveKeeper, showSaasShareButton } = getAccountRoles(account);
  const name = account?.shop_name;
  const kind = isGroveKeeper ? '守苑人' : account?.req_type === '1' ? '超市类型店铺' : undefined;
  const spokenKind = isGroveKeeper ? '。身份标签 守苑人' : kind ? `。${kind}` : '';
  const isSharing = useActing(SHOP_CARD) !== undefined;

  return (
    <View style={[styles.header, { paddingTop: top + TOUCH }]}>
      <View
        accessible
        accessibilityLabel={`${name || '加载中'}${spokenKind}`}
        style={styles.identity}
      >
        <Image
          source={account?.pic ? { uri: account.pic } : imageSourceMap.shop_info_icon}
          style={styles.picture}
        />
        <View style={styles.texts}>
          <Text style={styles.name}>{name || '加载中...'}</Text>
          {kind && <Text style={styles.kind}>{kind}</Text>}
        </View>
      </View>
      <View style={styles.actions}>
        <OpenSwitch isOpen={(account?.is_open ?? 1) === 1} isKnown={account !== undefined} />
        <View style={styles.ways}>
          {account?.is_jump !== undefined && account.is_jump !== '0' && (
            <HeaderButton
              label="切换店铺"
              hint="双指轻点切换到其他店铺"
              picture="qiv_toggle_icon"
              onPress={onSwitchShop}
            />
          )}
          {showSaasShareButton && (
            <HeaderButton
              label="分享"
              spoken="分享店铺"
              hint="双指轻点通过微信分享店铺小程序"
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

interface OpenSwitchProps {
  isOpen: boolean;
  /** Before that a press would change nobody knows what. */
  isKnown: boolean;
}

function OpenSwitch({ isOpen, isKnown }: OpenSwitchProps) {
  const isChanging = useActing(SHOP_OPEN) !== undefined;
  const state = isOpen ? '营业中' : '打烊中';
  return (
    <View style={styles.openSwitch}>
      <OnOffSwitch
        accessibilityLabel={`营业状态，当前${state}`}
        accessibilityHint="双指轻点切换营业或打烊"
        value={isOpen}
        disabled={isChanging || !isKnown}
        onValueChange={(next) => void setShopOpen(next)}
      />
      <Text aria-hidden style={styles.state}>
        {state}
      </Text>
    </View>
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
    paddingHorizontal: SPACE.l,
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
    color: COLORS.primary,
    fontSize: TEXT.small,
  },
  actions: {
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
  ways: { flexDirection: 'row', gap: SPACE.s },
  icon: { width: 14, height: 14 },
});
