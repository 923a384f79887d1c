import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WebPage } from '../../platform/WebPage';
import type { WebPageHandle } from '../../platform/webPageProps';
import { toNumber } from '../../util/numbers';
import { noticeDocument } from './noticeDocument';

interface NoticeContentProps {
  html: string;
  onFollow: (url: string) => void;
}

const LEAST_HEIGHT = 120;

/** The page of a notice tells how high it is. Some grow with the room that they get, so there is an end. */
const MOST_HEIGHT = 20_000;

/** The text of a notice, as high as it is. It runs apart from the app, and its links come here. */
export function NoticeContent({ html, onFollow }: NoticeContentProps) {
  const [height, setHeight] = useState(LEAST_HEIGHT);
  const page = useRef<WebPageHandle>(null);

  function hear(message: string): void {
    const { height: wanted, link } = readMessage(message);
    if (wanted) setHeight(Math.min(Math.max(wanted, LEAST_HEIGHT), MOST_HEIGHT));
    if (link && page.current?.takePress()) onFollow(link);
  }

  return (
    <View style={[styles.place, { height }]}>
      <WebPage
        ref={page}
        isInset
        accessibilityLabel="通知正文"
        source={{ html: noticeDocument(html) }}
        shouldOpen={(url) => url.startsWith('about:')}
        onMessage={hear}
      />
    </View>
  );
}

function readMessage(message: string): { height?: number; link?: string } {
  try {
    const { height, link } = Object(JSON.parse(message));
    return { height: toNumber(height), link: typeof link === 'string' ? link : undefined };
  } catch {
    return {};
  }
}

const styles = StyleSheet.create({
  place: { width: '100%' },
});
