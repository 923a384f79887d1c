import { useEffect } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { activityCreated } from '../../session/appEvents';
import { Button } from '../../ui/Button';
import { showTip } from '../../ui/dialogs';
import { imageSourceMap } from '../../ui/images';
import { COLORS, SHADE, SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { PromotionFormHost } from './promotionFormHost';
import type { ShopActivityPromotionType } from './promotionTypes';

/** What a form holds once its promotion was published. */
export interface ShopCreateOutcome {
  /** Missing when the service did not tell it. */
  promotionId?: string;
  promotionType: ShopActivityPromotionType;
}

interface ShopCreateSuccessLayerProps extends PromotionFormHost {
  outcome: ShopCreateOutcome;
}

/** Takes the place of a form whose promotion was published. */
export function ShopCreateSuccessLayer({
  outcome: { promotionId, promotionType },
  onClose,
  onViewCreatedActivity,
  onSuccessBackHome,
}: ShopCreateSuccessLayerProps) {
  useEffect(() => {
    const telling = setTimeout(activityCreated.emit, 1500);
    return () => clearTimeout(telling);
  }, []);

  function goHome() {
    onSuccessBackHome();
    onClose();
  }

  function view() {
    if (promotionId) onViewCreatedActivity(promotionId, promotionType);
    else showTip('', '活动已提交，请在「我的活动」—「已创建」中查看');
    onClose();
  }

  return (
    <TabPage title="创建成功" onBack={goHome}>
      <ScrollView style={styles.page} contentContainerStyle={styles.content}>
        <Image source={imageSourceMap.qiv_coupon_success_icon} style={styles.picture} />
        <Text style={styles.line}>活动创建完成</Text>
        <View style={styles.buttons}>
          <Button label="返回首页" look="outlined" onPress={goHome} style={styles.button} />
          <Button label="查看已创建活动" onPress={view} style={styles.button} />
        </View>
      </ScrollView>
    </TabPage>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: SHADE.white },
  content: {
    alignItems: 'center',
    paddingHorizontal: SPACE.l,
    paddingTop: 64,
    paddingBottom: SPACE.xl,
  },
  picture: { width: 70, height: 70, borderRadius: 35 },
  line: { marginTop: SPACE.l, color: COLORS.primary, fontSize: 16, fontWeight: '500' },
  // One below the other where they have no room side by side.
  buttons: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: SPACE.s,
    marginTop: SPACE.xxl,
  },
  button: { flexGrow: 1, flexBasis: 155 },
});
