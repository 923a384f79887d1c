import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { DeliveryStaff } from '../../api/shop/deliveryStaff';
import type { Rows } from '../../records/rows';
import { Button } from '../../ui/Button';
import { RowList } from '../../ui/lists/RowList';
import { CARD, INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { isPaidByHour } from './deliveryStaff';

interface DeliveryStaffListProps {
  staff: Rows<DeliveryStaff>;
  /** Without a member somebody new is added. */
  onOpen: (member?: DeliveryStaff) => void;
  onBack: () => void;
}

/** 管理配送人员: who delivers for the shop, and for what pay. */
export function DeliveryStaffList({ staff, onOpen, onBack }: DeliveryStaffListProps) {
  return (
    <TabPage title="管理配送人员" onBack={onBack}>
      <View style={styles.add}>
        <Button
          look="outlined"
          label="+ 添加配送人员"
          accessibilityLabel="添加配送人员"
          accessibilityHint="打开新增配送人员表单"
          onPress={() => onOpen()}
        />
      </View>
      <RowList
        name="配送人员列表"
        rows={staff}
        firstRows={8}
        renderRow={(member) => <StaffCard member={member} onPress={() => onOpen(member)} />}
        empty={{
          loadingLabel: '配送人员列表加载中',
          title: '暂无配送人员',
          subtitle: '可点击上方按钮添加，保存后在列表中展示',
        }}
        contentStyle={styles.list}
      />
    </TabPage>
  );
}

function StaffCard({ member, onPress }: { member: DeliveryStaff; onPress: () => void }) {
  const { deliveryName, deliveryTel, deliveryFee } = member;
  const pay = isPaidByHour(member) ? '按小时，每小时' : '按单，每单';
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`编辑配送人员 ${deliveryName || '未命名'}`}
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={styles.head}>
        <Text style={styles.name}>{deliveryName || '-'}</Text>
        <Text style={styles.text}>{deliveryTel || '-'}</Text>
      </View>
      <Text style={styles.text}>{`${pay}${deliveryFee || '--'}元`}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  add: { paddingTop: SPACE.m, paddingHorizontal: SPACE.m },
  list: { padding: SPACE.m, gap: SPACE.m },
  card: { ...CARD, padding: SPACE.l, gap: SPACE.s },
  pressed: { backgroundColor: SHADE.ground },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    gap: SPACE.s,
  },
  name: { color: INK.text, fontSize: TEXT.title, fontWeight: '600' },
  text: { color: INK.secondary, fontSize: TEXT.body },
});
