import { StyleSheet, Text, View } from 'react-native';
import { INK, TEXT, TOUCH } from '../../ui/palette';
import { discountRate } from '../kit/discountRate';
import { Gap, GapSentence } from '../kit/GapSentence';
import { PictureButton } from '../kit/PictureButton';
import type { GroupTier } from '../kit/savedDetail';
import type { GroupBuyForm } from './groupBuyForm';

interface GroupTierRowProps {
  form: GroupBuyForm;
  tier: GroupTier;
  index: number;
  isOnly: boolean;
}

export function GroupTierRow({ form, tier, index, isOnly }: GroupTierRowProps) {
  const rate = discountRate(tier.discount);
  const below = (
    <View style={styles.below}>
      <Text style={styles.rate}>{rate && `合${rate}`}</Text>
      {!isOnly && (
        <PictureButton
          takesOut
          picture="icon_recycleDel"
          label={`删除第${index + 1}档`}
          onPress={() => form.removeTier(index)}
        />
      )}
    </View>
  );
  return (
    <GapSentence below={below}>
      满
      <Gap
        accessibilityLabel={`第${index + 1}档人数`}
        placeholder="人数"
        keyboardType="number-pad"
        value={tier.number}
        onChangeText={(number) => form.changeTier(index, { number })}
      />
      人拼单，商品金额x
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
  rate: { color: INK.secondary, fontSize: TEXT.small },
});
