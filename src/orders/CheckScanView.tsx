import { type ReactNode, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, AppState, StyleSheet, Text, View } from 'react-native';
import { CodeCamera } from '../platform/CodeCamera';
import { openAppSettings } from '../platform/links';
import { Button } from '../ui/Button';
import { runOptionalCallback } from '../ui/handlers';
import { COLORS, RADIUS, SHADE, SPACE, TEXT } from '../ui/palette';
import { ensureCameraPermission } from '../ui/permissions/permissionUsage';
import { createLatest } from '../util/latest';
import { textOf } from '../util/text';

interface CheckScanViewProps {
  /**
   * Gets a scanned code. Scanning pauses until it answers, and ends when it answers true: the code
   * was accepted and the caller moves on.
   */
  onScanned: (code: string) => unknown;
  /** Lets the merchant type the code instead. Without it, nothing offers that. */
  onFallback?: () => unknown;
}

/** Reads the pick-up code that a customer shows, with the camera. */
export function CheckScanView({ onScanned, onFallback }: CheckScanViewProps) {
  const isAllowed = useCameraPermission();
  const [hasCamera, setHasCamera] = useState(true);
  const { isPaused, read } = useCodes(onScanned);

  const typeInstead = (label: string) =>
    onFallback && (
      <Button
        label={label}
        accessibilityLabel="手动输入取餐码"
        onPress={() => runOptionalCallback(onFallback)}
      />
    );

  if (isAllowed === undefined) {
    return (
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel="正在请求相机权限"
        style={styles.notice}
      >
        <ActivityIndicator size="large" color={COLORS.primary} />
        <Text style={styles.text}>请求相机权限...</Text>
      </View>
    );
  }
  if (!isAllowed) {
    return (
      <Notice
        text="需要相机权限才能扫描二维码"
        spoken="需要相机权限才能扫描取餐二维码，可在系统设置中开启"
      >
        <Button
          label="去设置开启相机"
          accessibilityLabel="打开系统设置开启相机权限"
          look="outlined"
          onPress={openAppSettings}
        />
        {typeInstead('手动输入取餐码')}
      </Notice>
    );
  }
  if (!hasCamera) {
    return (
      <Notice text="未找到相机设备" spoken="未找到可用相机设备，可尝试手动输入取餐码">
        {typeInstead('手动输入取餐码')}
      </Notice>
    );
  }
  return (
    <View style={styles.camera}>
      {!isPaused && <CodeCamera onRead={read} onUnavailable={() => setHasCamera(false)} />}
      <View style={styles.aim}>
        <View style={styles.frame} />
        <Text style={styles.hint}>请将取餐二维码放入框内</Text>
      </View>
      <View style={styles.foot}>{typeInstead('手动输入')}</View>
    </View>
  );
}

interface NoticeProps {
  text: string;
  spoken: string;
  children: ReactNode;
}

function Notice({ text, spoken, children }: NoticeProps) {
  return (
    <View style={styles.notice}>
      <Text accessibilityLabel={spoken} style={styles.text}>
        {text}
      </Text>
      {children}
    </View>
  );
}

/** Whether the camera may be used; nothing until that is known. */
function useCameraPermission(): boolean | undefined {
  const [isAllowed, setAllowed] = useState<boolean>();
  useEffect(() => {
    const latest = createLatest();
    let isAsking = false;

    async function ask() {
      // The system's own question sends the app to the background and back.
      if (isAsking) return;
      isAsking = true;
      const isOpen = latest.take();
      const answer = await ensureCameraPermission().catch(() => false);
      isAsking = false;
      if (isOpen()) setAllowed(answer);
    }

    void ask();
    // The merchant may come back from the system settings.
    const returns = AppState.addEventListener('change', (state) => {
      if (state === 'active') void ask();
    });
    return () => {
      latest.drop();
      returns.remove();
    };
  }, []);
  return isAllowed;
}

/** Hands over one code at a time. */
function useCodes(onScanned: CheckScanViewProps['onScanned']) {
  const [isPaused, setPaused] = useState(false);
  // More codes may come in before the pause is drawn.
  const isBusy = useRef(false);

  async function read(value: string) {
    const code = textOf(value).trim();
    if (!code || isBusy.current) return;
    isBusy.current = true;
    setPaused(true);
    const answer = await Promise.resolve(code)
      .then(onScanned)
      .catch(() => false);
    if (answer === true) return;
    isBusy.current = false;
    setPaused(false);
  }

  return { isPaused, read };
}

const styles = StyleSheet.create({
  notice: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.l,
    padding: SPACE.xl,
    backgroundColor: '#222',
  },
  text: { color: SHADE.white, fontSize: TEXT.body, textAlign: 'center' },
  camera: { flex: 1, backgroundColor: '#000' },
  aim: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  frame: {
    width: 220,
    height: 220,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.6)',
    borderRadius: RADIUS.card,
  },
  hint: {
    position: 'absolute',
    top: '50%',
    marginTop: 126,
    color: SHADE.white,
    fontSize: TEXT.body,
  },
  foot: { position: 'absolute', right: 0, bottom: 40, left: 0, alignItems: 'center' },
});
