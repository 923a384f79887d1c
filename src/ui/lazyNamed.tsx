import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { quietly } from '../util/quietly';
import { reportFault } from '../util/reportFault';
import { useBackKey } from './androidHardwareBack';
import { Button } from './Button';
import { EmptyStateView } from './EmptyStateView';
import { useCoveringPage, useReturn } from './Place';
import { INK, SHADE, SPACE, TEXT } from './palette';

/**
 * A screen whose code loads when it is first shown:
 *
 *   const AppRoot = lazyNamed(() => import('./AppRoot'), 'AppRoot');
 *
 * Where the code cannot be fetched, the screen says so in its place. It is asked for again at a
 * press of "重试", and whenever the merchant comes back to the screen. `preload` fetches it before.
 * Until the screen is there, the way out of it is a page's `onBack`, or what `wayOutOf` finds.
 */
export function lazyNamed<Name extends string, Props extends object>(
  load: () => Promise<Record<Name, ComponentType<Props>>>,
  name: Name,
  wayOutOf: (props: Props) => (() => unknown) | undefined = onBackOf,
): ComponentType<Props> & { preload: () => void } {
  const code: Code<Props> = {
    wayOutOf,
    async fetch() {
      code.Screen = (await load())[name];
    },
  };
  return Object.assign((props: Props) => <LazyScreen code={code} props={props} />, {
    preload: () => quietly(code.fetch),
  });
}

interface Code<Props> {
  wayOutOf: (props: Props) => (() => unknown) | undefined;
  fetch: () => Promise<void>;
  /** Once it was fetched. */
  Screen?: ComponentType<Props>;
}

function LazyScreen<Props extends object>({ code, props }: { code: Code<Props>; props: Props }) {
  const [state, setState] = useState<'loading' | 'failed' | 'ready'>(
    code.Screen ? 'ready' : 'loading',
  );
  useEffect(() => {
    if (state !== 'loading') return;
    let isOpen = true;
    const end = (next: 'failed' | 'ready') => isOpen && setState(next);
    code.fetch().then(
      () => end('ready'),
      (fault) => {
        reportFault(fault);
        end('failed');
      },
    );
    return () => {
      isOpen = false;
    };
  }, [code, state]);

  // The screen itself takes the back key, and the place of the tab bar, once it is there.
  const leave = code.wayOutOf(props);
  const isWaiting = !!leave && state !== 'ready';
  useBackKey(() => leave?.(), isWaiting);
  useCoveringPage(isWaiting);

  const { Screen } = code;
  if (state === 'ready' && Screen) return <Screen {...props} />;
  if (state === 'failed') {
    return <LoadFailure onRetry={() => setState('loading')} onLeave={leave} />;
  }
  return <EmptyStateView loading style={styles.page} />;
}

function onBackOf(props: { onBack?: () => unknown }): (() => unknown) | undefined {
  return props.onBack;
}

interface LoadFailureProps {
  onRetry: () => void;
  onLeave?: () => unknown;
}

function LoadFailure({ onRetry, onLeave }: LoadFailureProps) {
  useReturn(onRetry);
  return (
    <View style={[styles.page, styles.failure]}>
      <Text accessibilityRole="header" style={styles.title}>
        页面加载失败
      </Text>
      <Text accessibilityLiveRegion="polite" style={styles.hint}>
        请检查网络后重试
      </Text>
      <Button label="重试" onPress={onRetry} />
      {onLeave && <Button look="text" label="返回" onPress={onLeave} />}
    </View>
  );
}

const styles = StyleSheet.create({
  /** It may stand among pages, which lie over what is beside them. */
  page: { ...StyleSheet.absoluteFill, backgroundColor: SHADE.page },
  failure: { alignItems: 'center', gap: SPACE.s, justifyContent: 'center', padding: SPACE.xl },
  title: { fontSize: TEXT.title, fontWeight: '700', color: INK.text },
  hint: { marginBottom: SPACE.m, fontSize: TEXT.body, color: INK.secondary },
});
