import { useEffect } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { useAccount } from '../../shop/account';
import { BarButton } from '../../ui/BarButton';
import { Button } from '../../ui/Button';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { FailedView } from '../../ui/FailedView';
import { AgreementLine } from '../../ui/forms/AgreementLine';
import { LoadFailure } from '../../ui/lists/ListFooter';
import { PageFooter } from '../../ui/PageFooter';
import { SHADE, SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { PanelPageProps } from '../operationPanel';
import { isInsured, SWITCHING } from './certificate';
import { OfferedInsurance, RunningInsurance } from './InsuranceDescription';
import type { Insurance, InsurancePages } from './insurance';
import { AUTHORIZATION } from './insuranceDocuments';

/** What the insurance offers or, once it is on, how it stands. */
export function InsurancePage({ model, panel }: PanelPageProps<Insurance, InsurancePages>) {
  const { isAgreed } = useStore(model.store);
  const { data, failure } = useStore(model.description.store);
  const shop = useAccount();
  const { isOn, items } = data ?? { isOn: isInsured(shop), items: [] };
  const isSwitching = useActing(SWITCHING) !== undefined;
  const isOpening = useStore(
    model.documents.questions.store,
    ({ asking }) => asking === AUTHORIZATION,
  );
  useEffect(() => void model.load(), [model]);

  return (
    <TabPage
      title="准时达"
      rightButton={<BarButton label="投保明细" onPress={() => panel.open({ name: 'orderList' })} />}
      onBack={panel.back}
    >
      <ScrollView contentContainerStyle={styles.page}>
        {!data && !failure && (
          <EmptyStateView loading loadingStyle="card" accessibilityLabel="准时达服务说明加载中" />
        )}
        {failure && !data && <FailedView failure={failure} onRetry={model.load} />}
        {isOn ? <RunningInsurance items={items} /> : <OfferedInsurance items={items} />}
        {data && <LoadFailure from={model.description} />}
      </ScrollView>
      {isOn && (
        <PageFooter>
          <Button
            look="outlined"
            label="我要关闭"
            accessibilityLabel="关闭准时达服务"
            busy={isSwitching}
            onPress={model.close}
          />
        </PageFooter>
      )}
      {shop && !isOn && (
        <PageFooter>
          <AgreementLine
            text="已阅读并同意"
            agreement="被保险人授权书"
            linkColor={SHADE.document}
            accessibilityLabel="已阅读并同意被保险人授权书"
            isAgreed={isAgreed}
            onChange={model.agree}
            onOpen={() => model.documents.openAuthorization(panel.isHere)}
            isOpening={isOpening}
          />
          <Button
            label="同意协议并开启准时达"
            disabled={!isAgreed}
            onPress={() => panel.open({ name: 'cert' })}
          />
        </PageFooter>
      )}
    </TabPage>
  );
}

const styles = StyleSheet.create({ page: { flexGrow: 1, padding: SPACE.m, gap: SPACE.m } });
