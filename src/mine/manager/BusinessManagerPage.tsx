import { useEffect, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import type { MerchantImConversation } from '../../api/chat/conversations';
import type { BusinessManagers, SettleBusinessManagerItem } from '../../api/shop/businessManagers';
import { createLoad } from '../../records/load';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { CountBadge } from '../../ui/CountBadge';
import { imageSourceMap } from '../../ui/images';
import { Loaded } from '../../ui/Loaded';
import { PageScroll } from '../../ui/PageScroll';
import { CARD, COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { SectionCard } from '../../ui/SectionCard';
import { TabPage } from '../../ui/TabPage';
import { unbroken } from '../../util/text';
import { callManager, chatWithManager, findManagers, MANAGER_CHAT } from './managers';
import { useManagerUnread } from './useManagerUnread';

interface ManagerPageProps {
  onStartChat: (conversation: MerchantImConversation) => void;
  onBack: () => void;
}

/** The people of the platform who look after this shop, and the ways to reach them. */
export function BusinessManagerPage({ onStartChat, onBack }: ManagerPageProps) {
  const [managers] = useState(() => createLoad(findManagers));
  useEffect(() => void managers.load(), [managers]);
  return (
    <TabPage title="联系业务经理" onBack={onBack}>
      <Loaded from={managers}>
        {(found) => <BusinessManagerContactPanel {...found} onStartChat={onStartChat} />}
      </Loaded>
    </TabPage>
  );
}

interface PanelProps extends BusinessManagers, Pick<ManagerPageProps, 'onStartChat'> {}

function BusinessManagerContactPanel({ list, default_region, help_list, onStartChat }: PanelProps) {
  const [ofShop = list[0]] = list.filter(({ region_key }) => region_key === default_region);
  // By the row, not by the region: one region may have several managers.
  const [chosen = ofShop, choose] = useState<SettleBusinessManagerItem>();
  if (!chosen) return null;

  return (
    <PageScroll>
      <View accessibilityRole="tablist" style={styles.tabs}>
        {list.map((manager) => (
          <ManagerTab
            key={`${manager.region_key} ${manager.name} ${manager.uid || manager.mobile}`}
            manager={manager}
            isChosen={manager === chosen}
            onChoose={() => choose(manager)}
          />
        ))}
      </View>
      <ManagerCard manager={chosen} onStartChat={onStartChat} />
      <SectionCard title="经理可以帮您">
        {help_list.map((help) => (
          <Text key={help} style={styles.text}>
            • {help}
          </Text>
        ))}
      </SectionCard>
    </PageScroll>
  );
}

interface ManagerTabProps {
  manager: SettleBusinessManagerItem;
  isChosen: boolean;
  onChoose: () => void;
}

function ManagerTab({ manager, isChosen, onChoose }: ManagerTabProps) {
  const { region_name, name, uid } = manager;
  const unread = useManagerUnread(uid);
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityLabel={`${region_name}，${name}${unread > 0 ? `，${unread}条未读` : ''}`}
      accessibilityState={{ selected: isChosen }}
      onPress={onChoose}
      style={[styles.tab, isChosen && styles.chosenTab]}
    >
      <View style={styles.tabHead}>
        <Text style={[styles.region, isChosen && styles.chosen]}>{region_name}</Text>
        <CountBadge count={unread} />
      </View>
      <Text style={styles.small}>{name}</Text>
    </Pressable>
  );
}

function ManagerCard({
  manager,
  onStartChat,
}: {
  manager: SettleBusinessManagerItem;
  onStartChat: ManagerPageProps['onStartChat'];
}) {
  const { name, title, work_time } = manager;
  const isConnecting = useActing(MANAGER_CHAT) !== undefined;
  return (
    <SectionCard>
      <View style={styles.person}>
        <Text aria-hidden allowFontScaling={false} style={styles.initial}>
          {[...name][0]}
        </Text>
        <View style={styles.who}>
          <Text style={styles.name}>{name}</Text>
          <Text style={styles.small}>{title}</Text>
          <Text style={styles.small}>工作时间：{unbroken(work_time)}</Text>
        </View>
      </View>
      <View style={styles.ways}>
        <Button
          label={isConnecting ? '连接中…' : '在线联系'}
          busy={isConnecting}
          onPress={() => chatWithManager(manager, onStartChat)}
          style={styles.way}
        >
          {!isConnecting && (
            <Image source={imageSourceMap.share_chat} tintColor={SHADE.white} style={styles.icon} />
          )}
        </Button>
        <Button
          look="outlined"
          label="电话联系"
          onPress={() => callManager(manager)}
          style={styles.way}
        >
          <Image source={imageSourceMap.qiv_icon_iPhone} tintColor={INK.link} style={styles.icon} />
        </Button>
      </View>
    </SectionCard>
  );
}

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.m },
  tab: {
    ...CARD,
    flexGrow: 1,
    flexBasis: '40%',
    gap: SPACE.xs,
    padding: SPACE.m,
    borderWidth: 1,
    borderColor: SHADE.white,
  },
  chosenTab: { borderColor: COLORS.primary, backgroundColor: SHADE.chosen },
  tabHead: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  region: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  chosen: { color: INK.link },
  small: { color: INK.secondary, fontSize: TEXT.small },
  person: { flexDirection: 'row', alignItems: 'center', gap: SPACE.l },
  initial: {
    width: 56,
    height: 56,
    borderRadius: RADIUS.round,
    overflow: 'hidden',
    backgroundColor: COLORS.primary,
    color: SHADE.white,
    fontSize: TEXT.figure,
    fontWeight: '700',
    lineHeight: 56,
    textAlign: 'center',
  },
  who: { flex: 1, gap: SPACE.xs },
  name: { color: INK.text, fontSize: TEXT.title, fontWeight: '700' },
  ways: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.m, marginTop: SPACE.s },
  way: { flexGrow: 1 },
  icon: { width: 18, height: 18 },
  text: { color: INK.text, fontSize: TEXT.body, lineHeight: 24 },
});
