import { useEffect } from 'react';
import { ActivityIndicator, Image, StyleSheet, Text } from 'react-native';
import { useStore } from 'zustand';
import { type AccountInfo, shownOfShop } from '../../api/accounts/accountInfo';
import { getAccountRoles } from '../../api/accounts/accountRoles';
import { aptitudeAuditStatusStr, type ShopAptitude } from '../../api/shop/aptitude';
import { useActing } from '../../records/underWay';
import { account } from '../../shop/account';
import { formatBusinessHoursRowSubtitle } from '../../shop/hours/openTimeGroups';
import { showTip } from '../../ui/dialogs';
import { imageSourceMap } from '../../ui/images';
import { Loaded } from '../../ui/Loaded';
import { PullToRefresh } from '../../ui/lists/PullToRefresh';
import { usePull } from '../../ui/lists/usePull';
import { RowCard, ValueRow } from '../../ui/lists/ValueRow';
import { PageScroll } from '../../ui/PageScroll';
import { RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { pickShopPhoto } from '../../ui/photos/photoPickers';
import { TabPage } from '../../ui/TabPage';
import { cutText, unbroken } from '../../util/text';
import { shopLicences } from '../licences/licences';
import type { MinePage } from '../minePages';
import { ReviewBanner } from './ReviewBanner';
import { SHOP_AVATAR, saveShopAvatar } from './shopAvatar';
import { addressTextOf, regionTextOf } from './shopPlace';
import { getShopFieldLabel, SHOP_TEXTS, type ShopTextField } from './shopTexts';

interface ShopManagementPageProps {
  onOpen: (page: MinePage) => void;
  onBack: () => void;
}

/** All that a shop tells of itself, and the ways to change it. */
export function ShopManagementPage({ onOpen, onBack }: ShopManagementPageProps) {
  useEffect(() => void shopLicences.load(), []);
  const aptitude = useStore(shopLicences.store, ({ data }) => data);
  const pull = usePull(() => Promise.all([account.load(), shopLicences.load()]));

  return (
    <TabPage title="店铺管理" onBack={onBack} onUncovered={shopLicences.load}>
      <Loaded from={account}>
        {(shop) => {
          const Rows = getAccountRoles(shop).useShopPreferenceLayout ? SectionedRows : FlatRows;
          return (
            <PageScroll
              refreshControl={<PullToRefresh {...pull} />}
              contentContainerStyle={styles.cards}
            >
              <Rows shop={shop} aptitude={aptitude} onOpen={onOpen} />
            </PageScroll>
          );
        }}
      </Loaded>
    </TabPage>
  );
}

interface RowsProps {
  shop: AccountInfo;
  /** Missing until it was loaded. */
  aptitude?: ShopAptitude;
  onOpen: (page: MinePage) => void;
}

/** For shops of chains, and for 守苑人. */
function SectionedRows({ shop, aptitude, onOpen }: RowsProps) {
  const { isSaas, showSaasBasicExtraRows } = getAccountRoles(shop);
  const body = shop.body_name?.trim() || '-';
  const category = shop.manage_category_name || '-';
  const text = { shop, onOpen };
  return (
    <>
      <RowCard title="基本信息">
        <AvatarRow shop={shop} />
        <TextRow field="shopName" {...text} />
        <TextRow field="servicePhone" {...text} />
        {showSaasBasicExtraRows && (
          <>
            <ValueRow
              title="所在区域"
              value={regionTextOf(shop)}
              accessibilityHint={EDIT}
              onPress={() => onOpen({ name: 'saasAddress' })}
            />
            <ValueRow
              title="主体类型"
              value={body}
              accessibilityLabel={body === '-' ? '主体类型' : `主体类型，${body}，点击查看说明`}
              onPress={() => showTip('主体类型', body === '-' ? '暂无' : body)}
            />
            <ValueRow
              title="经营品类"
              value={category}
              accessibilityLabel={category === '-' ? '经营品类' : `经营品类，${category}`}
              accessibilityHint="轻点选择经营品类"
              onPress={() => onOpen({ name: 'manageCategory' })}
            />
          </>
        )}
      </RowCard>
      <RowCard title="营业信息">
        <TextRow field="announcement" {...text} />
        <HoursRow {...text} />
        <ValueRow
          title="配送信息"
          accessibilityLabel="配送信息，设置配送区域与配送人员"
          accessibilityHint={EDIT}
          onPress={() => onOpen({ name: 'delivery' })}
        />
        <AlbumRow onOpen={onOpen} />
      </RowCard>
      {isSaas && (
        <RowCard title="认证合作">
          <LicenceRow title="营业证件" aptitude={aptitude} onOpen={onOpen} />
        </RowCard>
      )}
    </>
  );
}

/** For campus shops and service providers. */
function FlatRows({ shop, aptitude, onOpen }: RowsProps) {
  const text = { shop, onOpen };
  const objection = aptitude?.audit_status === '4' ? '' : aptitude?.objection;
  return (
    <>
      <ReviewBanner avatar={shop.avatar_cert} licences={aptitude?.license_pending_list} />
      <RowCard>
        <AvatarRow shop={shop} />
        <TextRow field="shopName" {...text} />
        <HoursRow {...text} />
        <TextRow field="announcement" {...text} />
        <TextRow field="intro" {...text} />
        <TextRow field="servicePhone" {...text} />
        <TextRow field="address" value={addressTextOf(shop)} {...text} />
        <LicenceRow title="资质信息" aptitude={aptitude} onOpen={onOpen} />
        {!!objection && (
          <Text accessibilityLabel={`拒绝说明：${objection}`} style={styles.objection}>
            {objection}
          </Text>
        )}
        <AlbumRow onOpen={onOpen} />
      </RowCard>
    </>
  );
}

const EDIT = '轻点编辑此项';

function AvatarRow({ shop }: { shop: AccountInfo }) {
  const isSaving = useActing(SHOP_AVATAR) !== undefined;
  const picture = shownOfShop(shop, 'pic');
  return (
    <ValueRow
      title="店铺头像"
      accessibilityLabel="店铺头像"
      accessibilityHint="轻点更换店铺头像"
      onPress={() => pickShopPhoto('shopAvatar', (photo) => void saveShopAvatar(photo))}
    >
      {isSaving ? (
        <ActivityIndicator accessibilityLabel="店铺头像保存中" style={styles.avatar} />
      ) : (
        <Image
          source={picture ? { uri: picture } : imageSourceMap.shop_info_icon}
          style={styles.avatar}
        />
      )}
    </ValueRow>
  );
}

interface TextRowProps extends Pick<RowsProps, 'shop' | 'onOpen'> {
  field: ShopTextField;
  /** In place of the text itself. */
  value?: string;
}

function TextRow({ field, shop, value = shop[SHOP_TEXTS[field].key], onOpen }: TextRowProps) {
  const title = getShopFieldLabel(field, shop);
  return (
    <ValueRow
      title={title}
      value={SHOP_TEXTS[field].isMultiline ? beginningOf(value) : value}
      accessibilityLabel={value?.trim() ? `${title}，${value.trim()}` : title}
      accessibilityHint={EDIT}
      onPress={() => onOpen({ name: 'shopText', field })}
    />
  );
}

/** Enough of a long text to know it by. */
function beginningOf(text = ''): string {
  return text.length > 24 ? `${cutText(text, 23)}…` : text;
}

function HoursRow({ shop, onOpen }: Pick<RowsProps, 'shop' | 'onOpen'>) {
  return (
    <ValueRow
      title="营业时段"
      value={unbroken(formatBusinessHoursRowSubtitle(shop))}
      accessibilityHint={EDIT}
      onPress={() => onOpen({ name: 'businessHours' })}
    />
  );
}

function AlbumRow({ onOpen }: Pick<RowsProps, 'onOpen'>) {
  return (
    <ValueRow
      title="店铺照片"
      accessibilityHint={EDIT}
      onPress={() => onOpen({ name: 'shopAlbum' })}
    />
  );
}

interface LicenceRowProps extends Pick<RowsProps, 'aptitude' | 'onOpen'> {
  title: string;
}

function LicenceRow({ title, aptitude, onOpen }: LicenceRowProps) {
  return (
    <ValueRow
      title={title}
      value={aptitude && aptitudeAuditStatusStr(aptitude.audit_status)}
      accessibilityHint={EDIT}
      onPress={() => onOpen({ name: 'aptitude' })}
    />
  );
}

const styles = StyleSheet.create({
  cards: { gap: SPACE.l },
  avatar: { width: 56, height: 56, borderRadius: RADIUS.small },
  objection: {
    padding: SPACE.l,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
    color: SHADE.wrong,
    fontSize: TEXT.small,
    lineHeight: 20,
  },
});
