import { createContext, type ReactNode, use, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SHADE, SPACE } from './palette';

const NoticeContext = createContext<{
  notice?: ReactNode;
  takeOver?: (hasFooter: boolean) => void;
}>({});

/** What a page is there for, always in reach below its content. */
export function PageFooter({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  const { notice, takeOver } = use(NoticeContext);
  useLayoutEffect(() => {
    takeOver?.(true);
    return () => takeOver?.(false);
  }, [takeOver]);
  return (
    <View style={[styles.footer, { paddingBottom: SPACE.m + bottom }]}>
      {notice}
      {children}
    </View>
  );
}

interface NoticedProps {
  notice: ReactNode;
  children: ReactNode;
}

/** A page with a notice that comes and goes at its foot, above the buttons there: they stay where they are. */
export function Noticed({ notice, children }: NoticedProps) {
  const { bottom } = useSafeAreaInsets();
  const [hasFooter, takeOver] = useState(false);
  return (
    <NoticeContext value={{ notice, takeOver }}>
      {children}
      {!!notice && !hasFooter && <View style={{ paddingBottom: SPACE.m + bottom }}>{notice}</View>}
    </NoticeContext>
  );
}

const styles = StyleSheet.create({
  footer: {
    paddingTop: SPACE.m,
    paddingHorizontal: SPACE.m,
    borderTopWidth: 1,
    borderTopColor: SHADE.line,
    backgroundColor: SHADE.white,
  },
});
