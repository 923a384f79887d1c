import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import type { AccountInfo } from '../../api/accounts/accountInfo';
import { useActing } from '../../records/underWay';
import { accountToEdit } from '../../shop/editAccount';
import { BalancedText } from '../../ui/BalancedText';
import { Button } from '../../ui/Button';
import { Field, FieldBlock, FieldButton, FieldCard, FieldInput } from '../../ui/forms/Field';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { RegionStepper } from '../../ui/forms/RegionStepper';
import { Opened } from '../../ui/Loaded';
import { PageFooter } from '../../ui/PageFooter';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { wording } from '../../util/wording';
import { ADDRESS, createShopAddress } from './shopAddress';

/** 门店地址: the region, the street and the coordinates of a shop. */
export function SaasShopAddressScreen({ onBack }: { onBack: () => void }) {
  return (
    <TabPage title="门店地址" onBack={onBack}>
      <Opened by={() => accountToEdit(ADDRESS)}>
        {(shop) => <AddressForm shop={shop} onSaved={onBack} />}
      </Opened>
    </TabPage>
  );
}

function AddressForm({ shop, onSaved }: { shop: AccountInfo; onSaved: () => void }) {
  const [address] = useState(() => createShopAddress(shop));
  const form = useStore(address.store);
  const isSaving = useActing(ADDRESS) !== undefined;
  const [isChoosing, setChoosing] = useState(false);
  const names = form.region.flatMap(({ name }) => name || []);
  const shownRegion = names.length > 1 ? names.join(' ') : '';

  return (
    <>
      <FormScrollView isSaving={isSaving} contentContainerStyle={styles.page}>
        <BalancedText style={styles.hint}>
          请依次选择省、市、区，并填写门牌号等详细地址。
          {wording('地图精确定位请使用原生客户端。', '请填写经度和纬度。')}
        </BalancedText>
        <FieldCard>
          <FieldBlock name="所在区域">
            <FieldButton
              accessibilityLabel={`选择所在区域，当前 ${shownRegion || REGION_PLACEHOLDER}`}
              text={shownRegion}
              placeholder={REGION_PLACEHOLDER}
              onPress={() => setChoosing(true)}
              style={styles.left}
            />
          </FieldBlock>
          <FieldBlock name="详细地址">
            <FieldInput
              accessibilityLabel="详细地址"
              placeholder="街道、门牌号等"
              multiline
              value={form.address}
              onChangeText={(typed) => address.change({ address: typed })}
              style={styles.street}
            />
          </FieldBlock>
          <Coordinate
            name="经度"
            value={form.longitude}
            onChangeText={(longitude) => address.change({ longitude })}
          />
          <Coordinate
            name="纬度"
            value={form.latitude}
            onChangeText={(latitude) => address.change({ latitude })}
          />
        </FieldCard>
      </FormScrollView>
      <PageFooter>
        <Button
          label={isSaving ? '保存中…' : '保存'}
          accessibilityLabel={isSaving ? '正在保存门店地址' : '保存门店地址'}
          busy={isSaving}
          onPress={() => address.save(onSaved)}
        />
      </PageFooter>
      {isChoosing && (
        <RegionStepper onStep={address.chooseRegion} onClose={() => setChoosing(false)} />
      )}
    </>
  );
}

const REGION_PLACEHOLDER = '请选择省 / 市 / 区';

interface CoordinateProps {
  name: string;
  value: string;
  onChangeText: (typed: string) => void;
}

function Coordinate({ name, ...input }: CoordinateProps) {
  return (
    <Field name={name}>
      <FieldInput
        {...input}
        accessibilityLabel={name}
        placeholder="沿用账号坐标或区县默认值"
        keyboardType="decimal-pad"
      />
    </Field>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
  hint: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
  left: { textAlign: 'left' },
  street: { minHeight: 72, textAlign: 'left', textAlignVertical: 'top' },
});
