import { AppRegistry, Text } from 'react-native';

/** The least that a react-native-web page can be: what the login screen's time is measured against. */
AppRegistry.registerComponent('empty', () => () => <Text>empty</Text>);
AppRegistry.runApplication('empty', { rootTag: document.getElementById('root') });
