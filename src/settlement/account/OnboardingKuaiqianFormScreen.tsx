import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { BarButton } from '../../ui/BarButton';
import { Button } from '../../ui/Button';
import { showTip } from '../../ui/dialogs';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { AgreementLine } from '../../ui/forms/AgreementLine';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { LoadRetry } from '../../ui/lists/ListFooter';
import { InfoCallout } from '../../ui/onboardingKit/InfoCallout';
import { PageFooter } from '../../ui/PageFooter';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { presentInAppWebViewHtml } from '../../ui/webPages/webPages';
import { wording } from '../../util/wording';
import { type AccountApplication, SUBMISSION } from './accountApplication';
import { BankSection } from './BankSection';
import { currentApplication } from './currentApplication';
import { PapersSection } from './PapersSection';
import { ShopSection } from './ShopSection';
import { SubjectSection } from './SubjectSection';
import { KUAIQIAN_MERCHANT_SERVICE_AGREEMENT_HTML } from './serviceAgreement';

interface OnboardingKuaiqianFormScreenProps {
  onBack: () => void;
  /** The application was accepted. */
  onSubmit: () => void;
}

/** The application for the account through which the shop is paid. */
export function OnboardingKuaiqianFormScreen({
  onBack,
  onSubmit,
}: OnboardingKuaiqianFormScreenProps) {
  const [application] = useState(currentApplication);
  const isLoading = useStore(application.store, (state) => state.isLoading);
  const failure = useStore(application.store, (state) => state.failure);
  const isAccepted = useStore(application.store, (state) => state.isAccepted);
  const isSubmitting = useActing(SUBMISSION) !== undefined;
  useEffect(() => void application.load(), [application]);
  // Also where the form was left and opened again while the application was on its way.
  const leadOn = useEffectEvent(onSubmit);
  useEffect(() => void (isAccepted && leadOn()), [isAccepted]);

  return (
    <TabPage
      title="快钱进件资料"
      onBack={onBack}
      rightButton={<BarButton label="保存" onPress={tellKept} />}
    >
      {isLoading ? (
        <View style={styles.loading}>
          <EmptyStateView loading loadingText="加载进件资料…" />
        </View>
      ) : (
        <>
          <FormScrollView
            isSaving={isSubmitting}
            dragHidesKeyboard
            contentContainerStyle={styles.form}
          >
            <InfoCallout>
              ⓘ 标有<Text style={styles.strong}>已同步</Text>
              {wording(
                '的字段来自前面的「账号注册 / 门店 / 资质 OCR」，可直接修改。其余为快钱进件必填项。',
                '的内容来自前面填写的账号、门店和证件，可直接修改。其余为快钱进件必填项。',
              )}
            </InfoCallout>
            {failure && <LoadRetry failure={failure} onRetry={application.load} />}
            <BankSection application={application} />
            <SubjectSection application={application} />
            <ShopSection application={application} />
            <PapersSection application={application} />
            <Agreement application={application} />
          </FormScrollView>
          <PageFooter>
            <Missing application={application} />
            <View style={styles.buttons}>
              <Button look="outlined" label="上一步" onPress={onBack} style={styles.button} />
              <SubmitButton application={application} />
            </View>
          </PageFooter>
        </>
      )}
    </TabPage>
  );
}

/** What was typed is kept in any case; the button is for who wants to be sure. */
function tellKept() {
  showTip(
    '',
    wording(
      '资料已保存在本地会话，返回可继续编辑；正式提交请点击「提交审核」。',
      '资料会保留到退出应用，期间可随时继续填写；正式提交请点击「提交审核」。',
    ),
  );
}

/** Says why the form can't be sent yet: what is missing may be far up. */
function Missing({ application }: { application: AccountApplication }) {
  const count = useSyncExternalStore(application.watch, application.countMissing);
  return count > 0 && <Text style={styles.missing}>{`还有 ${count} 项必填内容未完成`}</Text>;
}

function SubmitButton({ application }: { application: AccountApplication }) {
  const isReady = useSyncExternalStore(application.watch, application.countMissing) === 0;
  const isBusy = useActing(SUBMISSION) !== undefined;
  return (
    <Button
      label={isBusy ? '提交中…' : '提交审核'}
      busy={isBusy}
      disabled={!isReady}
      onPress={application.submit}
      style={styles.button}
    />
  );
}

function Agreement({ application }: { application: AccountApplication }) {
  const isAgreed = useStore(application.store, ({ form }) => form.agreeProtocol);
  return (
    <View>
      <AgreementLine
        text="本人已阅读并同意"
        agreement="《快钱商户服务协议》"
        isAgreed={isAgreed}
        onChange={(agreeProtocol) => application.change({ agreeProtocol })}
        onOpen={openAgreement}
      />
      <Text style={styles.rest}>及平台结算规则说明。</Text>
    </View>
  );
}

function openAgreement() {
  presentInAppWebViewHtml({
    html: KUAIQIAN_MERCHANT_SERVICE_AGREEMENT_HTML,
    title: '快钱商户服务协议',
  });
}

const styles = StyleSheet.create({
  loading: { flex: 1 },
  form: { padding: SPACE.m, gap: SPACE.l },
  strong: { fontWeight: '700' },
  missing: {
    marginBottom: SPACE.s,
    color: INK.secondary,
    fontSize: TEXT.small,
    textAlign: 'center',
  },
  buttons: { flexDirection: 'row', gap: SPACE.m },
  button: { flex: 1 },
  /** The second line of the sentence: it stands below the first word, close to it. */
  rest: {
    marginTop: -SPACE.l,
    marginLeft: 28,
    color: INK.secondary,
    fontSize: TEXT.small,
    pointerEvents: 'none',
  },
});
