import { Gap, GapSentence } from '../kit/GapSentence';
import { PictureButton } from '../kit/PictureButton';
import type { ReduceForm, ReduceTier } from './reduceForm';

interface ReduceTierRowProps {
  form: ReduceForm;
  tier: ReduceTier;
  index: number;
  /** Each amount is named beside its field. */
  isGrouped: boolean;
}

export function ReduceTierRow({ form, tier, index, isGrouped }: ReduceTierRowProps) {
  const gap = (amount: keyof ReduceTier, name: string) => (
    <Gap
      accessibilityLabel={`第${index + 1}档${name}`}
      placeholder={name}
      keyboardType="decimal-pad"
      value={tier[amount]}
      onChangeText={(typed) => form.changeTier(index, { [amount]: typed })}
      onBlur={() => form.checkTier(index)}
    />
  );
  return (
    <GapSentence>
      {isGrouped && '订单满:'}
      {gap('meet', '门槛额')}
      {isGrouped && '元'}
      {isGrouped && '减:'}
      {gap('cut', '减免额')}元
      {index === 0 ? (
        <PictureButton picture="shop_cutoff_plus" label="添加满减梯度" onPress={form.addTier} />
      ) : (
        <PictureButton
          takesOut
          picture="shop_cutoff_subtract"
          label="删除梯度"
          onPress={() => form.removeTier(index)}
        />
      )}
    </GapSentence>
  );
}
