import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getSignInfoV2 } from '../../api/shop/cooperation';
import { createLoad } from '../../records/load';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { imageSourceMap } from '../../ui/images';
import { Loaded } from '../../ui/Loaded';
import { SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { AGREEMENT, openSignedAgreement } from './signedAgreement';

/** The agreement that the merchant has signed with the platform. */
export function AgreementPage({ onBack }: { onBack: () => void }) {
  const [agreement] = useState(() => createLoad(getSignInfoV2));
  useEffect(() => void agreement.load(), [agreement]);
  const opening = useActing(AGREEMENT);
  return (
    <TabPage title="我的合作协议" onBack={onBack}>
      <Loaded from={agreement}>
        {({ signFile }) =>
          signFile ? (
            <View style={styles.ways}>
              <Button
                label="查看协议"
                accessibilityLabel="查看已签署合作协议"
                busy={opening === 'view'}
                onPress={() => openSignedAgreement(signFile, 'view')}
              />
              <Button
                look="outlined"
                label="用其他应用打开"
                accessibilityLabel="用其他应用打开合作协议"
                busy={opening === 'send'}
                onPress={() => openSignedAgreement(signFile, 'send')}
              />
            </View>
          ) : (
            <EmptyStateView
              imageSource={imageSourceMap.empty_order_list}
              title="暂无协议"
              subtitle="当前账号下暂无待签署的合作协议"
            />
          )
        }
      </Loaded>
    </TabPage>
  );
}

const styles = StyleSheet.create({
  ways: { gap: SPACE.m, padding: SPACE.m },
});
