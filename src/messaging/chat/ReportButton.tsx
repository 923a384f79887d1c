import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { type MerchantImConversation, reportTimConversation } from '../../api/chat/conversations';
import { useActing } from '../../records/underWay';
import { act } from '../../ui/act';
import { showOptions } from '../../ui/actionSheet';
import { showTip } from '../../ui/dialogs';
import { DialogInput } from '../../ui/layers/DialogInput';
import { FormDialog } from '../../ui/layers/FormDialog';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { TextLink } from '../../ui/TextLink';
import { cutText } from '../../util/text';

const CONVERSATION_REPORT_REASONS = ['骚扰辱骂', '欺诈诱导', '违法违规', '垃圾广告', '人身攻击'];
const OTHER_REASON = '其他';

/** Tells the platform about a conversation that it should look into. */
export function ReportButton({ conversation }: { conversation: MerchantImConversation }) {
  const [isExplaining, setIsExplaining] = useState(false);
  const on = `report ${conversation.conversationId}`;
  const isReporting = useActing(on) !== undefined;

  const report = (reasonType: string, reasonDetail = '') =>
    act({
      on,
      send: () => reportTimConversation(reportOf(conversation, reasonType, reasonDetail)),
      refused: '提交失败，请稍后重试',
      onDone: () =>
        showTip('举报已提交', '我们已收到您的举报，将尽快核实处理。感谢您维护平台秩序。'),
    });

  function askReason(): void {
    showOptions('举报该会话', [
      ...CONVERSATION_REPORT_REASONS.map((label) => ({ label, onPress: () => report(label) })),
      { label: OTHER_REASON, onPress: () => setIsExplaining(true) },
    ]);
  }

  return (
    <>
      <TextLink
        label={isReporting ? '…' : '举报'}
        accessibilityLabel="举报"
        color={INK.secondary}
        disabled={isReporting}
        onPress={askReason}
      />
      {isExplaining && (
        <ReportDialog
          isReporting={isReporting}
          onReport={(detail) => report(OTHER_REASON, detail)}
          onClose={() => setIsExplaining(false)}
        />
      )}
    </>
  );
}

function reportOf(
  { conversationId, peerId, orderNo }: MerchantImConversation,
  reasonType: string,
  reasonDetail: string,
) {
  const orderId = orderNo || conversationId;
  return { conversationId, peerTimId: peerId, orderId, reasonType, reasonDetail };
}

const LONGEST_DETAIL = 200;

interface ReportDialogProps {
  isReporting: boolean;
  onReport: (detail: string) => Promise<boolean>;
  onClose: () => void;
}

/** Asks what happened. What was typed stays there until the report was taken. */
function ReportDialog({ isReporting, onReport, onClose }: ReportDialogProps) {
  const [detail, setDetail] = useState('');
  return (
    <FormDialog
      title="举报说明"
      okText={isReporting ? '提交中…' : '提交举报'}
      onOk={() => onReport(detail.trim())}
      onClose={onClose}
    >
      <Text style={styles.hint}>请简要说明举报原因（选填，最多 200 字）</Text>
      <DialogInput
        accessibilityLabel="举报补充说明"
        placeholder="请输入补充说明"
        multiline
        value={detail}
        onChangeText={(text) => setDetail(cutText(text, LONGEST_DETAIL))}
        style={styles.detail}
      />
    </FormDialog>
  );
}

const styles = StyleSheet.create({
  hint: { fontSize: TEXT.small, color: INK.secondary },
  detail: { minHeight: 96, paddingVertical: SPACE.s, textAlignVertical: 'top' },
});
