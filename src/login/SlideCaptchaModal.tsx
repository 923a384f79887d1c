import { useRef, useState } from 'react';
import {
  type GestureResponderEvent,
  Image,
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { imageSourceMap } from '../ui/images';
import { KEEPS_TOUCH } from '../ui/keepsTouch';
import { ModalLayer } from '../ui/layers/ModalLayer';
import { INK, SHADE, TEXT, TOUCH } from '../ui/palette';

interface SlideCaptchaModalProps {
  visible: boolean;
  onClose: () => void;
  /** Runs before `onClose`. */
  onVerified: () => void;
}

const SIZE = { width: 260, height: 180 };
const START = 34;
const END = 230;
const BEANS = [65, 102, 139, 176, 213];

/** A slide to the end of the row shows that a person is there. Nothing is sent from here. */
export function SlideCaptchaModal({ visible, onClose, onVerified }: SlideCaptchaModalProps) {
  const window = useWindowDimensions();
  if (!visible) return null;

  const place = {
    left: (window.width - SIZE.width) / 2,
    top: (window.height - SIZE.height) / 2 - 40,
  };
  const pass = () => {
    onVerified();
    onClose();
  };
  return (
    <ModalLayer name="请您通过验证" onRequestClose={onClose}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="关闭验证浮层"
        onPress={onClose}
        style={styles.mask}
      />
      <View style={[styles.card, place]}>
        <Text accessibilityRole="header" style={styles.title}>
          请您通过验证
        </Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="关闭验证"
          onPress={onClose}
          style={styles.close}
        >
          <Image source={imageSourceMap.CLOSE} style={styles.closePicture} />
        </Pressable>
        <Track onPassed={pass} />
        <Text style={styles.hint}>向右滑吃掉豆子~</Text>
      </View>
    </ModalLayer>
  );
}

function Track({ onPassed }: { onPassed: () => void }) {
  const [position, setPosition] = useState(START);
  /** Where the knob would be if the finger stood at the left edge of the screen. */
  const origin = useRef(0);

  const grab = ({ nativeEvent }: GestureResponderEvent) => {
    origin.current = position - nativeEvent.pageX;
  };
  const positionUnder = ({ nativeEvent }: GestureResponderEvent) =>
    Math.min(END, Math.max(START, origin.current + nativeEvent.pageX));
  const letGo = () => setPosition(START);
  const release = (event: GestureResponderEvent) => {
    if (positionUnder(event) === END) onPassed();
    else letGo();
  };

  return (
    <>
      {BEANS.map((left) => (
        <Image key={left} source={imageSourceMap.dot} style={[styles.bean, { left }]} />
      ))}
      <View style={[styles.trail, { width: position - 18 }]} />
      <View
        accessible
        accessibilityRole="adjustable"
        accessibilityLabel="向右滑吃掉豆子"
        accessibilityValue={{ min: START, max: END, now: Math.round(position) }}
        onStartShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={grab}
        onResponderMove={(event) => setPosition(positionUnder(event))}
        onResponderRelease={release}
        onResponderTerminate={letGo}
        style={[styles.knob, { left: position - 16 }]}
      >
        <Image source={imageSourceMap.eater} style={styles.eater} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  mask: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.3)' },
  card: {
    position: 'absolute',
    ...SIZE,
    borderRadius: 8,
    backgroundColor: SHADE.white,
    overflow: 'hidden',
  },
  title: {
    marginTop: 17,
    fontSize: TEXT.title,
    lineHeight: 22,
    color: '#000',
    textAlign: 'center',
  },
  close: {
    position: 'absolute',
    top: 6,
    right: 4,
    width: TOUCH,
    height: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
  },
  closePicture: { width: 22, height: 22 },
  bean: { position: 'absolute', top: 79, width: 12, height: 12 },
  trail: { position: 'absolute', left: 18, top: 69, height: 32, backgroundColor: SHADE.white },
  knob: {
    position: 'absolute',
    top: 69,
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    userSelect: 'none',
    ...KEEPS_TOUCH,
  },
  eater: { width: 32, height: 32 },
  hint: {
    position: 'absolute',
    top: 116,
    left: 0,
    right: 0,
    fontSize: TEXT.small,
    color: INK.idle,
    textAlign: 'center',
  },
});
