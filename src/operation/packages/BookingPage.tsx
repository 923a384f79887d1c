import {
  ActivityIndicator,
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { PromoGearRangePickerModal } from '../../settlement/packages/PromoGearRangePickerModal';
import type { Booked } from '../../settlement/packages/paymentMarks';
import { BalancedText } from '../../ui/BalancedText';
import { Button } from '../../ui/Button';
import { safeAsyncHandler } from '../../ui/handlers';
import { imageSourceMap } from '../../ui/images';
import { PageFooter } from '../../ui/PageFooter';
import type { PageNamed } from '../../ui/pages';
import { CARD, COLORS, INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { unbroken } from '../../util/text';
import type { PanelPageProps } from '../operationPanel';
import { type Booking, orderOn } from './booking';
import { barePrice, daysOf, priceText } from './offer';
import type { Packages, PackagesPages } from './packages';
import { ResourceTable } from './ResourceTable';

/** On which days a package shall run, and what it costs then. */
export function BookingPage({
  page: { booking },
  panel,
}: PanelPageProps<Packages, PackagesPages, PageNamed<PackagesPages, 'gearPay'>>) {
  return (
    <TabPage title={booking.title || '权益包'} onBack={panel.back}>
      <BookingForm
        booking={booking}
        onOrdered={(orderId, booked) => panel.replace({ name: 'benefitPayOrder', orderId, booked })}
      />
    </TabPage>
  );
}

interface BookingFormProps {
  booking: Booking;
  onOrdered: (orderId: string, booked: Booked) => void;
}

function BookingForm({ booking, onOrdered }: BookingFormProps) {
  const state = useStore(booking.store);
  const { offer, days = {}, isPicking, start, end, gear } = state;
  const isAsking = useStore(booking.questions.store, ({ asking }) => asking !== undefined);
  const isOrdering = useActing(orderOn(state)) !== undefined;
  const given = gear?.source_list?.filter(({ name, value }) => name || value) ?? [];
  return (
    <>
      <ScrollView contentContainerStyle={styles.page}>
        <ResourceTable resources={given.length > 0 ? given : (offer.source_list ?? [])} />
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="选择生效日期"
          accessibilityValue={{ text: start && `${start}至${end}` }}
          accessibilityState={{ busy: isAsking, disabled: isOrdering }}
          disabled={isOrdering}
          onPress={safeAsyncHandler(booking.openCalendar)}
          style={({ pressed }) => [styles.date, (pressed || isOrdering) && styles.pressed]}
        >
          <Text style={styles.name}>
            <Text style={styles.star}>* </Text>
            生效日期：
          </Text>
          <Text style={[styles.range, !!start && styles.chosen]}>
            {start ? unbroken(`${start}至${end}`) : '请选择时间'}
          </Text>
          {isAsking ? (
            <ActivityIndicator size={16} color={COLORS.primary} />
          ) : (
            <Image source={imageSourceMap.icon_next} style={styles.arrow} />
          )}
        </Pressable>
      </ScrollView>
      <PageFooter>
        {!!gear?.activity_desc && (
          <BalancedText numberOfLines={2} style={styles.badge}>
            {gear.activity_desc}
          </BalancedText>
        )}
        <View style={styles.prices}>
          <Text style={styles.price}>
            {start && !gear ? '价格加载中' : gear?.discount_desc || priceText(offer)}
          </Text>
          {!!gear?.original_desc && <Text style={styles.original}>{gear.original_desc}</Text>}
        </View>
        <Button label="立即支付" busy={isOrdering} onPress={() => booking.order(onOrdered)} />
      </PageFooter>
      {isPicking && (
        <PromoGearRangePickerModal
          dicTime={days}
          intDay={daysOf(offer)}
          strPrice={barePrice(offer)}
          onConfirm={booking.choose}
          onRequestClose={booking.closeCalendar}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
  date: {
    ...CARD,
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingHorizontal: SPACE.l,
    paddingVertical: SPACE.s,
  },
  pressed: { opacity: 0.6 },
  name: { color: INK.text, fontSize: TEXT.body },
  star: { color: COLORS.primary },
  range: { flex: 1, color: INK.secondary, fontSize: TEXT.body, textAlign: 'right' },
  chosen: { color: INK.link },
  arrow: { width: 16, height: 16 },
  badge: {
    alignSelf: 'center',
    marginBottom: SPACE.s,
    paddingHorizontal: SPACE.s,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: COLORS.primary,
    color: INK.link,
    fontSize: TEXT.small,
    lineHeight: 20,
    textAlign: 'center',
  },
  prices: {
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'center',
    gap: SPACE.s,
    marginBottom: SPACE.m,
  },
  price: { color: INK.text, fontSize: TEXT.figure, fontWeight: '700' },
  original: {
    color: INK.secondary,
    fontSize: TEXT.small,
    textDecorationLine: 'line-through',
  },
});
