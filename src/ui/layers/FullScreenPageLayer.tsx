import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { addBackKeyListener } from '../../platform/backKey';
import { SHADE } from '../palette';
import { useCoveringLayer } from './LayerGround';
import { type LayerName, layer } from './layerOrder';
import { useLayerChange } from './useLayerChange';

interface FullScreenPageLayerProps extends ViewProps {
  visible: boolean;
  /** The back key was pressed. */
  onRequestClose: () => void;
  /** Which layer it is, where it lies higher than a page. */
  name?: LayerName;
  children?: ReactNode;
}

/** A white page over everything drawn before it. It takes the back key before the screens below. */
export function FullScreenPageLayer({ visible, ...layer }: FullScreenPageLayerProps) {
  return visible ? <Layer {...layer} /> : null;
}

function Layer({
  onRequestClose,
  name = 'page',
  style,
  ...rest
}: Omit<FullScreenPageLayerProps, 'visible'>) {
  // The listener keeps its place when the page below draws anew, so the topmost layer stays first.
  const close = useEffectEvent(onRequestClose);
  useEffect(() => {
    const listener = addBackKeyListener(() => {
      close();
      return true;
    });
    return () => listener.remove();
  }, []);
  useLayerChange();
  useCoveringLayer();
  return <View aria-modal {...rest} style={[styles.layer, layer(name), style]} />;
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: SHADE.white },
});
