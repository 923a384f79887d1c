import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { MerchantImConversation } from '../../api/chat/conversations';
import { useChatComposerKeyboardInset } from '../../ui/forms/keyboardHelpers';
import { useIsUnderLayer } from '../../ui/layers/LayerGround';
import { usePlace, useReturn } from '../../ui/Place';
import { usePageTitle } from '../../ui/pageTitle';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { ChatComposer } from './ChatComposer';
import { ChatMessageList } from './ChatMessageList';
import { shouldShowOrderQuickReplies, titleOf } from './conversationFace';
import { chatOf, conversations } from './merchantIm';
import { ReportButton } from './ReportButton';

interface MerchantChatScreenProps {
  conversation: MerchantImConversation;
  onBack: () => void;
}

/** One conversation: with whom and about what, the messages, and the field below them. */
export function MerchantChatScreen({ conversation, onBack }: MerchantChatScreenProps) {
  const { bottom } = useSafeAreaInsets();
  const keyboardHeight = useChatComposerKeyboardInset();
  const [chat] = useState(() => chatOf(conversation));
  const isUnderLayer = useIsUnderLayer();
  const isShown = usePlace().isShown && !isUnderLayer;
  useEffect(() => (isShown ? chat.start() : undefined), [chat, isShown]);
  useReturn(() => conversations.reloadSoon());

  return (
    <TabPage
      isLight
      onBack={onBack}
      centerElement={<Head conversation={conversation} />}
      rightButton={<ReportButton conversation={conversation} />}
    >
      <ChatMessageList chat={chat} customerName={conversation.customerName} />
      <ChatComposer
        chat={chat}
        hasQuickReplies={shouldShowOrderQuickReplies(conversation)}
        // The phone counts the keyboard's height from the upper edge of its own bar.
        style={{ paddingBottom: keyboardHeight + bottom + SPACE.s }}
      />
    </TabPage>
  );
}

function Head({ conversation }: Pick<MerchantChatScreenProps, 'conversation'>) {
  const titleRef = usePageTitle();
  return (
    <View style={styles.head}>
      <Text ref={titleRef} accessibilityRole="header" numberOfLines={2} style={styles.title}>
        {titleOf(conversation)}
      </Text>
      <Text style={styles.state}>{conversation.isBusinessManager ? '● 业务经理' : '● 沟通中'}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { alignItems: 'center', paddingVertical: SPACE.xs },
  title: { fontSize: TEXT.body, fontWeight: '600', color: INK.text, textAlign: 'center' },
  state: { fontSize: TEXT.tiny, color: SHADE.done },
});
