import { useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import {
  type ActionSheetOption,
  type ActionSheetRequest,
  registerIosStyleActionSheetPresenter,
  scheduleAfterActionSheetClose,
} from '../actionSheet';
import { runAlertCallback } from '../dialogs';
import { INK, SPACE, TEXT } from '../palette';
import { DimmedLayer } from './DimmedLayer';

/** Draws the app's own list of choices. */
export function IosStyleActionSheetHost() {
  const [request, setRequest] = useState<ActionSheetRequest | null>(null);
  useEffect(() => registerIosStyleActionSheetPresenter(setRequest), []);
  if (!request) return null;

  const cancel = () => {
    setRequest(null);
    runAlertCallback(request.onCancel);
  };
  const choose = ({ onPress }: ActionSheetOption) => {
    setRequest(null);
    scheduleAfterActionSheetClose(() => runAlertCallback(onPress));
  };

  return (
    <DimmedLayer name={request.title || '选择'} onClose={cancel} style={styles.screen}>
      <View style={styles.card}>
        {!!request.title && (
          <Text accessibilityRole="header" style={styles.title}>
            {request.title}
          </Text>
        )}
        <ScrollView style={styles.rows}>
          {request.options.map((option, index) => (
            <Row
              // biome-ignore lint/suspicious/noArrayIndexKey: equal labels are allowed and rows never move
              key={index}
              label={option.label}
              isChosen={option.isChosen}
              onPress={() => choose(option)}
              isFirst={index === 0 && !request.title}
            />
          ))}
        </ScrollView>
        <Row
          label={request.cancelLabel}
          onPress={cancel}
          isFirst={request.options.length === 0 && !request.title}
        />
      </View>
    </DimmedLayer>
  );
}

function Row({
  label,
  isChosen,
  onPress,
  isFirst,
}: {
  label: string;
  isChosen?: boolean;
  onPress: () => void;
  isFirst: boolean;
}) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ selected: isChosen }}
      onPress={onPress}
      style={({ pressed }) => [styles.row, !isFirst && styles.split, pressed && styles.pressed]}
    >
      <Text style={[styles.label, isChosen && styles.chosen]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  screen: { paddingHorizontal: 36 },
  card: {
    width: '100%',
    maxWidth: 300,
    maxHeight: '78%',
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.98)',
    boxShadow: '0 8px 24px rgba(0, 0, 0, 0.18)',
    overflow: 'hidden',
  },
  title: {
    paddingVertical: 14,
    paddingHorizontal: SPACE.l,
    fontSize: TEXT.body,
    fontWeight: '700',
    color: INK.text,
    textAlign: 'center',
  },
  rows: { flexGrow: 0 },
  row: {
    minHeight: 52,
    paddingHorizontal: SPACE.l,
    paddingVertical: SPACE.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
  split: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: 'rgba(0, 0, 0, 0.15)' },
  pressed: { backgroundColor: 'rgba(0, 0, 0, 0.04)' },
  label: { fontSize: TEXT.title, color: INK.text, textAlign: 'center' },
  chosen: { color: INK.link, fontWeight: '700' },
});
