import { StyleSheet, Text, TextInput, View } from 'react-native';
import { useStore } from 'zustand';
import { Button } from '../../ui/Button';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { CARD, COLORS, INK, SPACE, TEXT } from '../../ui/palette';
import { ensureCameraPermission } from '../../ui/permissions/permissionUsage';
import { TabPage } from '../../ui/TabPage';
import type { PanelPageProps } from '../operationPanel';
import type { Verification, VerificationPage } from './verification';

/** Finds an order by what its customer says, or leads to the scanner. */
export function SearchPage({ model, panel }: PanelPageProps<Verification, VerificationPage>) {
  const { query } = useStore(model.store);
  const isSearching = useStore(model.questions.store, ({ asking }) => asking === 'search');

  async function search() {
    if (await model.search()) panel.open({ name: 'list' });
  }

  async function scan() {
    if (await ensureCameraPermission()) panel.open({ name: 'scan' });
  }

  return (
    <TabPage title="堂食/自提订单核销" onBack={panel.back}>
      <FormScrollView contentContainerStyle={styles.page} dragHidesKeyboard>
        <Text accessibilityLabel={SPOKEN_NOTE} style={styles.note}>
          {NOTE}
        </Text>
        <View style={styles.card}>
          <Text accessibilityRole="header" style={styles.title}>
            请输入订单取餐码
          </Text>
          <Text style={styles.hint}>(只限于核销预定的当日订单)</Text>
          <TextInput
            accessibilityLabel="取餐码或手机号"
            accessibilityHint="只限于核销预定的当日订单"
            placeholder="请输入取餐码或手机号"
            placeholderTextColor={INK.placeholder}
            returnKeyType="search"
            selectTextOnFocus
            value={query}
            onChangeText={model.type}
            onSubmitEditing={search}
            style={styles.input}
          />
          <Button
            label={isSearching ? '查询中...' : '查询取餐码'}
            accessibilityLabel={isSearching ? '查询取餐码中' : '查询取餐码'}
            busy={isSearching}
            onPress={search}
          />
          <Button look="text" label="扫一扫验证取餐" onPress={scan} />
        </View>
      </FormScrollView>
    </TabPage>
  );
}

const NOTE =
  '说明：该功能方便商家在用户取餐时，验证用户自提订单/堂食订单，输入用户提供的取餐码-查询取货码-验证是否取餐，也可使用扫一扫-扫描用户订单取餐二维码-验证是否取餐。';
const SPOKEN_NOTE =
  '说明：该功能方便商家在用户取餐时，验证用户自提订单或堂食订单。可输入用户提供的取餐码查询并验证是否取餐，也可使用扫一扫扫描用户订单取餐二维码完成验证。';

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
  note: { fontSize: TEXT.small, lineHeight: 20, color: INK.secondary },
  card: { ...CARD, padding: SPACE.l, gap: SPACE.m },
  title: { fontSize: TEXT.title, fontWeight: '700', color: INK.text, textAlign: 'center' },
  hint: { fontSize: TEXT.small, color: INK.secondary, textAlign: 'center' },
  input: {
    height: 64,
    borderBottomWidth: 1,
    borderColor: COLORS.border,
    fontSize: TEXT.figure,
    color: INK.text,
    textAlign: 'center',
  },
});
