import { useLayoutEffect } from 'react';
import {
  ActivityIndicator,
  Image,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { isBlank } from '../util/text';
import { BalancedText } from './BalancedText';
import { imageSourceMap } from './images';
import { holdIfMoved } from './layers/tappedPlace';
import { COLORS, SHADE, SPACE, TEXT } from './palette';

interface EmptyStateViewProps {
  /** Shows the spinner in place of picture and texts. */
  loading?: boolean;
  loadingStyle?: 'default' | 'card';
  loadingText?: string;
  title?: string;
  subtitle?: string;
  imageSource?: ImageSourcePropType;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
}

/** Stands where a list or page has nothing to show, or nothing yet. */
export function EmptyStateView({
  loading,
  loadingStyle = 'default',
  loadingText,
  title,
  subtitle,
  imageSource = imageSourceMap.icon_jiajiagou_empty,
  style,
  accessibilityLabel,
}: EmptyStateViewProps) {
  if (loading) {
    return (
      <Loading
        isCard={loadingStyle === 'card'}
        text={loadingText}
        label={accessibilityLabel ?? loadingText}
        style={style}
      />
    );
  }
  const spoken = [title, subtitle].filter((text) => !isBlank(text)).join('。');
  return (
    <View
      accessible
      role="img"
      accessibilityLabel={accessibilityLabel ?? (spoken || '暂无数据')}
      style={[styles.place, style]}
    >
      <Image source={imageSource} resizeMode="contain" style={styles.picture} />
      {!!title && <Text style={styles.title}>{title}</Text>}
      {!!subtitle && <BalancedText style={styles.subtitle}>{subtitle}</BalancedText>}
    </View>
  );
}

interface LoadingProps extends Pick<EmptyStateViewProps, 'style'> {
  isCard: boolean;
  text?: string;
  label?: string;
}

function Loading({ isCard, text = '加载中...', label = '内容加载中', style }: LoadingProps) {
  // What was loaded comes to lie under a finger that still drums on the way here.
  useLayoutEffect(() => holdIfMoved, []);
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      style={[styles.place, style]}
    >
      <View style={[styles.loading, isCard && styles.card]}>
        <ActivityIndicator size="large" color={COLORS.primary} />
        <Text style={[styles.loadingText, isCard && styles.cardText]}>{text}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1, minHeight: 200, alignItems: 'center', justifyContent: 'center' },
  loading: { alignItems: 'center', gap: 14 },
  loadingText: { fontSize: 16, fontWeight: '600', color: COLORS.text },
  card: {
    minWidth: 140,
    padding: SPACE.xl,
    borderRadius: 14,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(0, 0, 0, 0.06)',
    backgroundColor: SHADE.white,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.08)',
  },
  cardText: { fontSize: TEXT.title },
  picture: { width: 110, height: 110 },
  title: { marginTop: SPACE.m, fontSize: 16, color: COLORS.text },
  subtitle: {
    marginTop: SPACE.s,
    fontSize: TEXT.small,
    lineHeight: 18,
    color: COLORS.textMuted,
    textAlign: 'center',
  },
});
