import { Suspense, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { Camera, type CameraApi, type CodeFormat } from 'react-native-camera-kit';

interface CodeCameraProps {
  /** The first code in view; it comes again and again while it stays there. */
  onRead: (code: string) => void;
  /** There is no back camera, or it doesn't start. */
  onUnavailable: () => void;
}

const FORMATS: CodeFormat[] = ['qr', 'ean-13', 'code-128'];

/** The live picture of the back camera, read for codes as long as this is mounted. */
export function CodeCamera({ onRead, onUnavailable }: CodeCameraProps) {
  // The library writes its defaults into its props, which are frozen unless a ref comes with them.
  const camera = useRef<CameraApi>(null);
  return (
    <Suspense>
      <Camera
        ref={camera}
        style={StyleSheet.absoluteFill}
        scanBarcode
        allowedBarcodeTypes={FORMATS}
        onReadCode={({ nativeEvent }) => onRead(nativeEvent.codeStringValue)}
        onError={onUnavailable}
      />
    </Suspense>
  );
}
