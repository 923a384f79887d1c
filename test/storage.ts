import { createAsyncStorage } from '@react-native-async-storage/async-storage';

/** What the app keeps on the phone, secrets apart. */
export const storage = createAsyncStorage('merchant');
