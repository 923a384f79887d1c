import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { FieldBlock, FieldInput } from '../../ui/forms/Field';
import { FormSection } from '../../ui/forms/FormSection';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { wording } from '../../util/wording';
import type { AccountApplication } from './accountApplication';
import { FieldRow, FormPhoto, SyncBadge, TextRow } from './FieldRow';

/** The shop as its customers see it. */
export function ShopSection({ application }: { application: AccountApplication }) {
  const hasFront = useStore(application.photos.shopFront.store, ({ photo }) => !!photo);
  const row = { application };
  return (
    <FormSection title="3 商家店铺信息">
      <TextRow {...row} name="inDoorName" label="招牌名" isRequired />
      <FieldRow label="门店开门时间">
        <View style={styles.sides}>
          <TimeInput {...row} name="storeOpenFrom" label="开门时间" />
          <Text style={styles.hint}>至</Text>
          <TimeInput {...row} name="storeOpenTo" label="关门时间" />
        </View>
        <Text style={styles.hint}>
          {wording('（营业时间仅作展示，若后端不要求可不提交）', '（营业时间仅作展示）')}
        </Text>
      </FieldRow>
      <RegionCodes {...row} />
      <TextRow {...row} name="inDoorAddress" label="门店地址" isRequired />
      <FieldBlock
        name="门头与店内照片"
        isRequired
        aside={hasFront && <SyncBadge text="门头已同步" />}
      >
        <View style={styles.sides}>
          <FormPhoto {...row} photo="shopFront" hint="门头" style={styles.side} />
          <FormPhoto {...row} photo="inside" hint="店内照 +" style={styles.side} />
        </View>
        <Text style={styles.hint}>门头可来自资质同步；请补充店内照至少 1 张。</Text>
      </FieldBlock>
    </FormSection>
  );
}

interface TimeInputProps {
  application: AccountApplication;
  name: 'storeOpenFrom' | 'storeOpenTo';
  label: string;
}

function TimeInput({ application, name, label }: TimeInputProps) {
  return (
    <FieldInput
      accessibilityLabel={label}
      value={useStore(application.store, ({ form }) => form[name])}
      onChangeText={(text) => application.change({ [name]: text })}
      style={styles.time}
    />
  );
}

const REGION_CODES = '门店省 / 市 / 区代码';

/** The codes of the province, the city and the district, typed into one field. */
function RegionCodes({ application }: { application: AccountApplication }) {
  const isSynced = useStore(application.store, ({ synced }) => synced.has('inDoorProvince'));
  const codes = useStore(application.store, ({ form }) =>
    [form.inDoorProvince, form.inDoorCity, form.inDoorArea].join(' ').trim(),
  );

  function type(text: string) {
    const [inDoorProvince = '', inDoorCity = '', inDoorArea = ''] = text.split(' ');
    application.change({ inDoorProvince, inDoorCity, inDoorArea });
  }

  return (
    <FieldRow label={REGION_CODES} isRequired isSynced={isSynced}>
      <FieldInput
        accessibilityLabel={REGION_CODES}
        placeholder="省 市 区 代码，空格分隔，如 310000 310100 310115"
        clean={asThreeCodes}
        value={codes}
        onChangeText={type}
        style={styles.codes}
      />
    </FieldRow>
  );
}

const asThreeCodes = (text: string) => text.trim().split(/\s+/).slice(0, 3).join(' ');

const styles = StyleSheet.create({
  sides: { flexDirection: 'row', alignItems: 'center', gap: SPACE.m },
  side: { flex: 1 },
  time: { flex: 1, minWidth: 0, textAlign: 'center' },
  codes: { marginVertical: -SPACE.s, textAlign: 'left' },
  hint: { color: INK.secondary, fontSize: TEXT.small },
});
