import { AppRegistry, FlatList, Text, View } from 'react-native';

/** The least that a list can be: what scrolling through orders is measured against. */
const rows = Array.from({ length: 1000 }, (_, index) => `row ${index + 1}`);

AppRegistry.registerComponent('longList', () => () => (
  <FlatList
    data={rows}
    keyExtractor={(row) => row}
    renderItem={({ item }) => (
      // As high as the card of an order.
      <View style={{ height: 280 }}>
        <Text>{item}</Text>
      </View>
    )}
  />
));
AppRegistry.runApplication('longList', { rootTag: document.getElementById('root') });
