import { Image, Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { safeAsyncHandler } from '../../ui/handlers';
import { imageSourceMap } from '../../ui/images';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import type { OperationToolEntry } from './operationTools';

interface ToolGridProps {
  tools: readonly OperationToolEntry[];
  onOpen: (name: string) => void;
}

/** The tools, four in a row. */
export function ToolGrid({ tools, onOpen }: ToolGridProps) {
  const side = (useWindowDimensions().width - 3) / 4;
  return (
    <View style={styles.card}>
      <Text accessibilityRole="header" style={styles.title}>
        常用工具
      </Text>
      <View style={styles.grid}>
        {tools.map(({ name, icon }) => (
          <Pressable
            key={name}
            accessibilityRole="button"
            accessibilityLabel={name}
            accessibilityHint="点按两次进入"
            onPress={safeAsyncHandler(() => onOpen(name))}
            style={({ pressed }) => [
              styles.tool,
              { width: side, height: side },
              pressed && styles.pressed,
            ]}
          >
            <Image source={imageSourceMap[icon]} style={{ width: side / 3, height: side / 3 }} />
            <Text style={styles.name}>{name}</Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { backgroundColor: SHADE.white },
  title: { padding: SPACE.m, fontSize: TEXT.body, fontWeight: '700', color: INK.text },
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    borderTopWidth: 1,
    borderColor: SHADE.line,
  },
  tool: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.s,
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: SHADE.line,
  },
  pressed: { backgroundColor: SHADE.ground },
  name: { fontSize: TEXT.small, color: INK.text },
});
