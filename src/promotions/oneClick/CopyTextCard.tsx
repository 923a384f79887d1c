import { StyleSheet, Text, TextInput } from 'react-native';
import { useStore } from 'zustand';
import { COPY_TEXT_LENGTH } from '../../api/promotions/oneClickPromotion';
import { Button } from '../../ui/Button';
import { INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { SectionCard } from '../../ui/SectionCard';
import type { OneClickPromotion } from './oneClickPromotion';

/** What the poster says, in the merchant's words or in suggested ones. */
export function CopyTextCard({ promotion }: { promotion: OneClickPromotion }) {
  const { copyText, isWriting, isLoadingTargets } = useStore(promotion.store);
  return (
    <SectionCard
      title="编辑推广语（可选）"
      aside={
        <Button
          size="small"
          look="soft"
          label="✦ AI 生成"
          accessibilityLabel="AI 生成推广语"
          busy={isWriting}
          disabled={isLoadingTargets}
          onPress={promotion.writeByAi}
        />
      }
    >
      <TextInput
        multiline
        maxLength={COPY_TEXT_LENGTH}
        accessibilityLabel="推广语文本输入，最多三十字"
        placeholder="简短一句话卖点，更易传播"
        placeholderTextColor={INK.placeholder}
        value={copyText}
        onChangeText={promotion.write}
        style={styles.input}
      />
      <Text style={styles.hint}>最多 30 字 · 自动显示在海报底部</Text>
    </SectionCard>
  );
}

const styles = StyleSheet.create({
  input: {
    minHeight: 72,
    padding: SPACE.m,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
    color: INK.text,
    fontSize: TEXT.body,
    textAlignVertical: 'top',
  },
  hint: { color: INK.secondary, fontSize: TEXT.small },
});
