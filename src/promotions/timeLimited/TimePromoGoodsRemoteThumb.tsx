import { useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import { imageSourceMap } from '../../ui/images';
import { RADIUS, SHADE } from '../../ui/palette';
import { buildTimePromoImageSourceAttempts } from './pictureAddresses';

interface TimePromoGoodsRemoteThumbProps {
  /** Where the picture may be. */
  uriCandidates: readonly string[];
  size?: number;
}

/** The picture of a dish, from the first place that gives it. */
export function TimePromoGoodsRemoteThumb({
  uriCandidates,
  size = 64,
}: TimePromoGoodsRemoteThumbProps) {
  const asked = uriCandidates.join('\n');
  const [failed, setFailed] = useState({ asked, count: 0 });
  const count = failed.asked === asked ? failed.count : 0;
  const source = buildTimePromoImageSourceAttempts(uriCandidates)[count];
  return (
    <Image
      source={source ?? imageSourceMap.icon_good_default}
      onError={source && (() => setFailed({ asked, count: count + 1 }))}
      style={[styles.picture, { width: size, height: size }]}
    />
  );
}

const styles = StyleSheet.create({
  picture: { borderRadius: RADIUS.small, backgroundColor: SHADE.ground },
});
