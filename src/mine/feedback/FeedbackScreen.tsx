import { useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { useStore } from 'zustand';
import { LONGEST_FEEDBACK, MOST_ATTACHMENTS } from '../../api/feedback/feedback';
import { useActing } from '../../records/underWay';
import { account } from '../../shop/account';
import { BalancedText } from '../../ui/BalancedText';
import { Button } from '../../ui/Button';
import { ChoiceChip } from '../../ui/ChoiceChip';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { PageFooter } from '../../ui/PageFooter';
import { INK, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { PhotoRow } from '../../ui/photos/PhotoRow';
import { SectionCard } from '../../ui/SectionCard';
import { TabPage } from '../../ui/TabPage';
import { createFeedbackForm, FEEDBACK, FEEDBACK_TYPES } from './feedbackForm';
import { pickAttachments } from './pickAttachments';

/** Ideas and complaints for the platform, with pictures. */
export function FeedbackScreen({ onBack }: { onBack: () => void }) {
  const [form] = useState(() => createFeedbackForm(account.store.getState().data?.mp?.trim()));
  const { type, content, contact, attachments } = useStore(form.store);
  const isSending = useActing(FEEDBACK) !== undefined;

  return (
    <TabPage title="意见反馈" onBack={onBack}>
      <FormScrollView isSaving={isSending} contentContainerStyle={styles.content}>
        <View>
          <Text accessibilityRole="header" style={styles.heading}>
            告诉我们您的想法
          </Text>
          <BalancedText style={styles.intro}>您的每一条建议，都会帮助店宜通变得更好。</BalancedText>
        </View>
        <SectionCard title="反馈类型">
          <View accessibilityRole="radiogroup" style={styles.types}>
            {FEEDBACK_TYPES.map((label, index) => (
              <View key={label} style={styles.type}>
                <ChoiceChip
                  label={label}
                  isChosen={type === index + 1}
                  onPress={() => form.change({ type: index + 1 })}
                />
              </View>
            ))}
          </View>
        </SectionCard>
        <SectionCard title="反馈内容">
          <TextInput
            multiline
            accessibilityLabel="反馈内容"
            placeholder="请具体描述您遇到的问题或建议..."
            placeholderTextColor={INK.placeholder}
            maxLength={LONGEST_FEEDBACK}
            value={content}
            onChangeText={(typed) => form.change({ content: typed })}
            style={[styles.input, styles.multiline]}
          />
          <Text style={styles.counter}>
            {content.length}/{LONGEST_FEEDBACK}
          </Text>
        </SectionCard>
        <SectionCard title={`附件 - 选填，最多${MOST_ATTACHMENTS}个`}>
          <PhotoRow
            uris={attachments.map(({ uri }) => uri)}
            most={MOST_ATTACHMENTS}
            isVideo={(uri) =>
              attachments.some((other) => other.uri === uri && other.kind === 'video')
            }
            addLabel="添加图片或视频"
            addText={'添加图片\n或视频'}
            onAdd={() => pickAttachments(MOST_ATTACHMENTS - attachments.length, form.attach)}
            onRemove={form.remove}
          />
        </SectionCard>
        <SectionCard title="联系方式 - 选填">
          <TextInput
            accessibilityLabel="联系方式"
            placeholder="手机号 / 微信号"
            placeholderTextColor={INK.placeholder}
            autoCapitalize="none"
            autoCorrect={false}
            value={contact}
            onChangeText={(typed) => form.change({ contact: typed })}
            style={styles.input}
          />
        </SectionCard>
      </FormScrollView>
      <PageFooter>
        <Button
          label={isSending ? '提交中…' : '提交反馈'}
          busy={isSending}
          disabled={!content.trim()}
          onPress={() => form.submit(onBack)}
        />
      </PageFooter>
    </TabPage>
  );
}

const styles = StyleSheet.create({
  content: { gap: SPACE.m, padding: SPACE.m },
  heading: { color: INK.text, fontSize: TEXT.figure, fontWeight: '700' },
  intro: { marginTop: SPACE.xs, color: INK.secondary, fontSize: TEXT.small },
  types: { flexDirection: 'row', flexWrap: 'wrap', columnGap: SPACE.m },
  type: { width: '45%', flexGrow: 1 },
  input: { minHeight: TOUCH, color: INK.text, fontSize: TEXT.body },
  multiline: { minHeight: 120, textAlignVertical: 'top', lineHeight: 22 },
  counter: { color: INK.secondary, fontSize: TEXT.small, textAlign: 'right' },
});
