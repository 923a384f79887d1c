import { useState } from 'react';
import { AppRegistry, FlatList, Pressable, Text, TextInput, View } from 'react-native';

const NAMES = Array.from({ length: 1000 }, (_, index) => `麻辣香锅 ${index + 1} 号`);
const SIZE = 25;

/** A menu without anything but names: what the real one is measured against. */
function PlainList() {
  const [category, setCategory] = useState(0);
  const [text, setText] = useState('');
  const names = NAMES.slice(category * SIZE, (category + 1) * SIZE);
  return (
    <View style={{ height: 844 }}>
      <TextInput accessibilityLabel="搜索商品" value={text} onChangeText={setText} />
      <View style={{ flexDirection: 'row', flexWrap: 'wrap' }}>
        {Array.from({ length: NAMES.length / SIZE }, (_, index) => (
          <Pressable
            key={NAMES[index]}
            accessibilityLabel={`商品分类 第 ${index + 1} 档口`}
            onPress={() => setCategory(index)}
          >
            <Text>{index + 1}</Text>
          </Pressable>
        ))}
      </View>
      <FlatList
        data={names.filter((name) => name.includes(text))}
        keyExtractor={(name) => name}
        renderItem={({ item }) => <Text>{item}</Text>}
      />
    </View>
  );
}

AppRegistry.registerComponent('plainList', () => PlainList);
AppRegistry.runApplication('plainList', { rootTag: document.getElementById('root') });
