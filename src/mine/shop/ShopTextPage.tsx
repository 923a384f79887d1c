import { StyleSheet, Text, View } from 'react-native';
import { useActing } from '../../records/underWay';
import { account, useAccount } from '../../shop/account';
import { BarButton } from '../../ui/BarButton';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { CleanInput } from '../../ui/forms/CleanInput';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { useTyped } from '../../ui/forms/useTyped';
import { CARD, INK, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import {
  getShopFieldLabel,
  normalizeShopFieldValue,
  SHOP_TEXTS,
  type ShopTextField,
  saveShopText,
  shopTextOn,
} from './shopTexts';

interface ShopTextPageProps {
  field: ShopTextField;
  onBack: () => void;
  isHere: () => boolean;
}

/** One text of the shop, while it is being changed. */
export function ShopTextPage({ field, onBack, isHere }: ShopTextPageProps) {
  const { key, placeholder, maxLength, isMultiline } = SHOP_TEXTS[field];
  const shop = useAccount();
  const label = getShopFieldLabel(field, shop);
  const stored = shop?.[key] ?? '';
  const [text, setText, isTouched] = useTyped(stored, account.load, label);
  const isSaving = useActing(shopTextOn(field)) !== undefined;
  const save = () => (stored && !isTouched ? onBack() : saveShopText(field, text, onBack, isHere));

  return (
    <TabPage
      title={label}
      onBack={onBack}
      rightButton={<BarButton label="保存" accessibilityLabel={`保存${label}`} onPress={save} />}
    >
      <FormScrollView isSaving={isSaving} contentContainerStyle={styles.content}>
        <View style={styles.card}>
          <CleanInput
            autoFocus
            accessibilityLabel={label}
            accessibilityHint={placeholder}
            placeholder={placeholder}
            placeholderTextColor={INK.placeholder}
            value={text}
            // A phone would cut what is longer already, and take that for typed.
            maxLength={Math.max(maxLength, stored.length)}
            multiline={isMultiline}
            keyboardType={field === 'servicePhone' ? 'phone-pad' : 'default'}
            clean={(typed) => normalizeShopFieldValue(field, typed)}
            onChangeText={setText}
            style={[styles.input, isMultiline && styles.multiline]}
          />
          {isMultiline && (
            <Text style={styles.counter}>
              {text.length}/{maxLength}
            </Text>
          )}
        </View>
      </FormScrollView>
      {isSaving && (
        <View style={styles.mask}>
          <EmptyStateView loading loadingStyle="card" accessibilityLabel="店铺资料保存中" />
        </View>
      )}
    </TabPage>
  );
}

const styles = StyleSheet.create({
  content: { padding: SPACE.m },
  card: { ...CARD, paddingHorizontal: SPACE.l, paddingVertical: SPACE.s },
  input: { minHeight: TOUCH, color: INK.text, fontSize: TEXT.body },
  multiline: { minHeight: 132, textAlignVertical: 'top', lineHeight: 22 },
  counter: { color: INK.secondary, fontSize: TEXT.small, textAlign: 'right' },
  mask: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(255, 255, 255, 0.6)' },
});
