import { StyleSheet, Text, View } from 'react-native';
import { thenHold } from '../../ui/layers/tappedPlace';
import { INK, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { discountRate } from '../kit/discountRate';
import { Gap, GapSentence } from '../kit/GapSentence';
import { PictureButton } from '../kit/PictureButton';
import { MAX_GROUP_TIERS } from '../kit/promotionLimits';
import type { GroupTier } from '../kit/savedDetail';
import type { GroupBuyForm } from './groupBuyForm';

interface GroupTierRowProps {
  form: GroupBuyForm;
  tier: GroupTier;
  index: number;
  /** How many tiers there are. */
  count: number;
}

export function GroupTierRow({ form, tier, index, count }: GroupTierRowProps) {
  const rate = discountRate(tier.discount);
  const below = (
    <View style={styles.below}>
      <Text style={styles.rate}>{rate && `合${rate}`}</Text>
      <View style={styles.buttons}>
        {index === count - 1 && count < MAX_GROUP_TIERS && (
          <PictureButton
            picture="shop_cutoff_plus"
            label="添加档位"
            onPress={thenHold(form.addTier)}
          />
        )}
        {count > 1 ? (
          <PictureButton
            takesOut
            picture="icon_recycleDel"
            label={`删除第${index + 1}档`}
            onPress={() => form.removeTier(index)}
          />
        ) : (
          <View style={styles.noButton} />
        )}
      </View>
    </View>
  );
  return (
    <GapSentence below={below}>
      满:
      <Gap
        accessibilityLabel={`第${index + 1}档人数`}
        placeholder="人数"
        keyboardType="number-pad"
        value={tier.number}
        onChangeText={(number) => form.changeTier(index, { number })}
      />
      人拼单,商品金额x
      <Gap
        accessibilityLabel={`第${index + 1}档折扣`}
        placeholder="折扣"
        keyboardType="decimal-pad"
        value={tier.discount}
        onChangeText={(discount) => form.changeTier(index, { discount })}
      />
      %
    </GapSentence>
  );
}

const styles = StyleSheet.create({
  below: {
    height: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: -8,
  },
  buttons: { flexDirection: 'row', gap: SPACE.m },
  // As wide as the one that comes: it must not take the place where a finger has just added a tier.
  noButton: { width: TOUCH - 12 },
  rate: { color: INK.secondary, fontSize: TEXT.small },
});
