import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { TimeWheel } from '../../shop/hours/TimeWheel';
import { CheckOption } from '../../ui/forms/CheckOption';
import { SPACE } from '../../ui/palette';
import { DecChoice } from './DecChoice';
import { DecField, DecTextInput } from './DecField';
import { DecorationNext } from './DecorationButtons';
import { DecPickerRow } from './DecPickerRow';
import { ShopDecorationPageChrome } from './ShopDecorationPageChrome';
import { createShopTrade, type HoursEnd } from './shopTrade';

interface ShopDecorationStep2Props {
  onBack: () => unknown;
  /** The page was saved. The button waits until what follows has ended. */
  onNext: () => unknown;
  /** The applicant under whom the first page was saved. */
  decorateMp: string;
}

const ENDS = [
  ['begin', '开始时间'],
  ['end', '结束时间'],
] as const;

const MODES = [
  ['delivery', '外送'],
  ['pickUp', '自提'],
  ['dineIn', '堂食'],
] as const;

/** Page 2 of the decoration: notice, hours and delivery. */
export function ShopDecorationStep2({ onBack, onNext, decorateMp }: ShopDecorationStep2Props) {
  const [trade] = useState(() => createShopTrade(decorateMp));
  const { announcement, hours, selfDelivery, threshold, ...modes } = useStore(trade.store);
  const [picking, setPicking] = useState<HoursEnd>();
  useEffect(() => void trade.known.load(), [trade]);

  return (
    <>
      <ShopDecorationPageChrome
        onBack={onBack}
        stepIndex={2}
        headline="营业与配送"
        sub="公告、营业时间及配送设置保存后与店铺管理一致。"
        tip="设置清晰的时段与配送规则，可减少接单纠纷、提升转化。"
        footer={<DecorationNext known={trade.known} onPress={() => trade.save(onNext)} />}
      >
        <DecField label="店铺公告" hint="活动、上新、限时优惠等（选填）">
          <DecTextInput
            multiline
            accessibilityLabel="店铺公告"
            placeholder="填写公告文案"
            value={announcement}
            onChangeText={(text) => trade.change({ announcement: text })}
            style={styles.announcement}
          />
        </DecField>
        <DecField label="营业时段" required>
          {ENDS.map(([end, label]) => (
            <DecPickerRow
              key={end}
              label={label}
              isLabelShown
              value={hours[end] ?? ''}
              placeholder="请选择"
              onPress={() => setPicking(end)}
            />
          ))}
        </DecField>
        <DecField label="是否商家自配送" required>
          <DecChoice
            question="是否商家自配送"
            isYes={selfDelivery}
            onChoose={(isYes) => trade.change({ selfDelivery: isYes })}
          />
        </DecField>
        <DecField label="起送价（元）" required hint="例：20 表示满 20 元起送">
          <DecTextInput
            accessibilityLabel="起送价（元）"
            placeholder="0"
            keyboardType="decimal-pad"
            value={threshold}
            onChangeText={(text) => trade.change({ threshold: text })}
          />
        </DecField>
        <DecField label="配送方式" required>
          <View style={styles.modes}>
            {MODES.map(([mode, label]) => (
              <CheckOption
                key={mode}
                label={label}
                isChecked={modes[mode]}
                onChange={(isChecked) => trade.change({ [mode]: isChecked })}
              />
            ))}
          </View>
        </DecField>
      </ShopDecorationPageChrome>
      {picking && (
        <TimeWheel
          title={picking === 'begin' ? '开始时间' : '结束时间'}
          time={trade.timeOf(picking)}
          onConfirm={(time) => {
            if (trade.chooseTime(picking, time)) setPicking(undefined);
          }}
          onCancel={() => setPicking(undefined)}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  announcement: { minHeight: 88 },
  modes: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.xl },
});
