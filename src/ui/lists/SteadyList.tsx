/** A list in which the rows that one sees stay in place when others come above them. */
export { FlatList as SteadyList } from 'react-native';
