import { configure } from '@testing-library/react-native';

// On a busy machine an answer may take its time. Who waits goes on as soon as it is there.
configure({ asyncUtilTimeout: 20_000 });
