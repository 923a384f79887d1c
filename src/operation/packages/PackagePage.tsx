import { Pressable, ScrollView, StyleSheet, Text } from 'react-native';
import { useStore } from 'zustand';
import type { StorePromotionPackage } from '../../api/packages/benefits';
import { settings } from '../../settings';
import { BarButton } from '../../ui/BarButton';
import { Button } from '../../ui/Button';
import { showTip } from '../../ui/dialogs';
import { AgreementLine } from '../../ui/forms/AgreementLine';
import { PageFooter } from '../../ui/PageFooter';
import { COLORS, INK, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { openUrlSafe } from '../../ui/webPages/webPages';
import type { PanelPageProps } from '../operationPanel';
import { createBooking } from './booking';
import { isForSale } from './offer';
import { PackageSection } from './PackageSection';
import { type Packages, type PackagesPages, packageKey } from './packages';

/** One package in full, with the others beside it. */
export function PackagePage({ model, panel }: PanelPageProps<Packages, PackagesPages>) {
  const { selected, isAgreed } = useStore(model.store);
  const offers = useStore(model.offers.store, ({ items }) => items);
  const offer = offers.find((each) => packageKey(each) === selected);

  function buy() {
    if (!isAgreed) {
      showTip('', '您还没有勾选同意《新媒体推广服务协议》哦');
    } else if (offer && isForSale(offer)) {
      panel.open({ name: 'gearPay', booking: createBooking(offer) });
    } else {
      showTip('提示', '套餐信息不完整');
    }
  }

  return (
    <TabPage
      title="推荐套餐"
      rightButton={<BarButton label="购买记录" onPress={() => panel.open({ name: 'payRecord' })} />}
      onBack={panel.back}
    >
      <Tabs offers={offers} selected={selected} onSelect={model.select} />
      <ScrollView key={selected} contentContainerStyle={styles.page}>
        {offer?.content?.map((section, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: sections have no names of their own
          <PackageSection key={index} section={section} />
        ))}
      </ScrollView>
      <PageFooter>
        <AgreementLine
          agreement="《新媒体推广服务协议》"
          openLabel="查看新媒体推广服务协议全文"
          accessibilityLabel="我已阅读并同意新媒体推广服务协议"
          isAgreed={isAgreed}
          onChange={model.agree}
          onOpen={openAgreement}
        />
        <Button label="立即开通" accessibilityLabel="立即开通推广套餐" onPress={buy} />
      </PageFooter>
    </TabPage>
  );
}

function openAgreement(): void {
  openUrlSafe(`${settings.pageHost}/theme/v1/h5/protocol/mediaSpread.html`, () =>
    showTip('提示', '无法打开链接'),
  );
}

interface TabsProps {
  offers: readonly StorePromotionPackage[];
  selected: string;
  onSelect: (key: string) => void;
}

function Tabs({ offers, selected, onSelect }: TabsProps) {
  return (
    <ScrollView
      horizontal
      accessibilityRole="tablist"
      showsHorizontalScrollIndicator={false}
      style={styles.tabs}
    >
      {offers.map((offer, index) => (
        <Pressable
          key={packageKey(offer)}
          accessibilityRole="tab"
          accessibilityLabel={offer.title || `套餐 ${index + 1}`}
          accessibilityState={{ selected: packageKey(offer) === selected }}
          onPress={() => onSelect(packageKey(offer))}
          style={styles.tab}
        >
          <Text style={[styles.name, packageKey(offer) === selected && styles.selected]}>
            {offer.title}
          </Text>
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
  tabs: { flexGrow: 0, flexShrink: 0, backgroundColor: SHADE.white },
  tab: { minWidth: TOUCH, height: TOUCH, justifyContent: 'center', paddingHorizontal: SPACE.l },
  name: { color: INK.text, fontSize: TEXT.body },
  selected: { color: COLORS.primary, fontWeight: '700' },
});
