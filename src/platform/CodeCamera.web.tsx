/*
 * Shows the camera's picture and polls it with the browser's `BarcodeDetector`, handing what it
 * finds to `onRead`. An effect starts `watchForCodes` on mounting and an abort signal ends it;
 * that function owns the camera stream and stops it on its way out. If anything in it rejects
 * while the view is still mounted, a text field that feeds the same `onRead` takes the picture's
 * place.
 */
import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';

interface CodeCameraProps {
  /** The first code in view; it comes again and again while it stays there. */
  onRead: (code: string) => void;
  /** Never called in a browser: a field to type the code takes the place of a missing camera. */
  onUnavailable: () => void;
}

/** Not every browser reads codes, and the compiler doesn't know of those that do. */
interface CodeReader {
  detect(picture: HTMLVideoElement): Promise<{ rawValue: string }[]>;
}
type CodeReaderClass = new (options: { formats: string[] }) => CodeReader;

const FORMATS = ['qr_code', 'ean_13', 'code_128'];
const READ_EVERY_MS = 200;

/** The live picture of the camera, read for codes as long as this is mounted. */
export function CodeCamera({ onRead }: CodeCameraProps) {
  const video = useRef<HTMLVideoElement>(null);
  // Starts true so that the effect finds a video element after the first render. Nothing sets it
  // back, so only a new mount tries the camera again.
  const [canSee, setCanSee] = useState(true);
  const read = useEffectEvent(onRead);

  useEffect(() => {
    if (!video.current) return;
    const watching = new AbortController();
    // A missing detector, a refused camera and a failed `detect` all end up here. After unmounting
    // a failure is dropped.
    watchForCodes(video.current, (code) => read(code), watching.signal).catch(() => {
      if (!watching.signal.aborted) setCanSee(false);
    });
    return () => watching.abort();
  }, []);

  return canSee ? (
    <video ref={video} muted playsInline style={pictureStyle} />
  ) : (
    <CodeField onRead={onRead} />
  );
}

async function watchForCodes(
  video: HTMLVideoElement,
  onRead: (code: string) => void,
  signal: AbortSignal,
): Promise<void> {
  const { BarcodeDetector } = globalThis as { BarcodeDetector?: CodeReaderClass };
  if (!BarcodeDetector) throw new Error('This browser reads no codes');
  const reader = new BarcodeDetector({ formats: FORMATS });
  const camera = await navigator.mediaDevices.getUserMedia({
    video: { facingMode: 'environment' },
  });
  // The user may grant the camera after the view has gone. The stream exists then all the same, so
  // an abort must still pass through the `finally`, or the camera would stay on.
  try {
    video.srcObject = camera;
    if (!signal.aborted) await video.play();
    while (!signal.aborted) {
      const [code] = await reader.detect(video);
      // The signal may have been aborted during the detection, so it is asked again. Of several
      // codes in view only the first counts.
      if (code && !signal.aborted) onRead(code.rawValue);
      // The pause begins after a detection has finished, so two never overlap.
      await new Promise((resolve) => setTimeout(resolve, READ_EVERY_MS));
    }
  } finally {
    for (const track of camera.getTracks()) track.stop();
  }
}

function CodeField({ onRead }: Pick<CodeCameraProps, 'onRead'>) {
  const [code, setCode] = useState('');
  const submit = () => onRead(code);
  return (
    <View style={styles.place}>
      <TextInput
        accessibilityLabel="二维码内容"
        placeholder="输入二维码内容"
        placeholderTextColor="#999"
        value={code}
        onChangeText={setCode}
        onSubmitEditing={submit}
        style={styles.field}
      />
      <Pressable accessibilityRole="button" onPress={submit} style={styles.button}>
        <Text style={styles.buttonText}>识别</Text>
      </Pressable>
    </View>
  );
}

const pictureStyle: CSSProperties = {
  position: 'absolute',
  inset: 0,
  width: '100%',
  height: '100%',
  objectFit: 'cover',
};

const styles = StyleSheet.create({
  place: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 12 },
  field: {
    width: 180,
    height: 44,
    paddingHorizontal: 12,
    borderRadius: 6,
    backgroundColor: '#FFF',
    fontSize: 15,
  },
  button: {
    width: 180,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  buttonText: { color: '#FFF', fontSize: 15 },
});
