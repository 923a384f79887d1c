import { WINDOW } from './layout.mjs';
import { BARS } from './screen.mjs';

/**
 * The native modules that the app and its libraries call, each with as much as they need. A new
 * library's module goes here: without it, its first use fails the run as it would fail on a phone.
 */
export function createNativeModules({
  fetch,
  storage,
  /** Of Android. Before 30, a scroll view goes by the field with the focus: of the keyboard it may not hear. */
  apiLevel = 36,
  own,
  emit,
  measures,
}) {
  const { values, secrets } = storage;
  const askedFor = new Set();
  const seen = { toasts: [], leftApp: false };
  const constants = (data) => ({ getConstants: () => own(data) });
  const { width, height } = WINDOW;
  const pixels = { width: 3 * width, height: 3 * height, scale: 3, fontScale: 1, densityDpi: 480 };

  const modules = {
    NativeReactNativeFeatureFlagsCxx: new Proxy({}, { get: () => () => false }),
    NativeMicrotasksCxx: { queueMicrotask },
    NativeDOMCxx: silent({ ...measures, linkRootNode: (tag, handle) => ({ tag, handle }) }),
    PlatformConstants: constants({
      Version: apiLevel,
      reactNativeVersion: { major: 0, minor: 84 },
    }),
    DeviceInfo: constants({
      Dimensions: { windowPhysicalPixels: pixels, screenPhysicalPixels: pixels },
    }),
    I18nManager: constants({ isRTL: false, doLeftAndRightSwapInRTL: true }),
    SourceCode: constants({ scriptURL: 'assets://index.android.bundle' }),
    StatusBarManager: silent(constants({ HEIGHT: BARS.top })),
    AppState: silent(constants({ initialAppState: 'active' })),
    DeviceEventManager: {
      invokeDefaultBackPressHandler() {
        seen.leftApp = true;
      },
    },
    ToastAndroid: { ...constants({ SHORT: 0 }), show: (text) => seen.toasts.push(text) },
    NativeAnimatedModule: silent(),
    ImageLoader: silent(),
    SoundManager: silent(),
    RNCNetInfo: silent({
      getCurrentState: async () => own({ type: 'wifi', isConnected: true, details: {} }),
    }),
    RNCSafeAreaContext: constants({
      initialWindowMetrics: { insets: BARS, frame: { x: 0, y: 0, ...WINDOW } },
    }),
    RNDeviceInfo: silent({
      ...constants({ appVersion: '2.3.6' }),
      getUniqueIdSync: () => 'a3f0',
    }),
    ReactNativeBlobUtil: silent({
      ...constants({ CacheDir: '/cache' }),
      ls: async () => own([]),
    }),
    RNAsyncStorage: {
      getValues: async (_store, keys) =>
        own(keys.map((key) => ({ key, value: values[key] ?? null }))),
      setValues: async (_store, entries) => {
        for (const { key, value } of entries) values[key] = value;
      },
      removeValues: async (_store, keys) => {
        for (const key of keys) delete values[key];
      },
    },
    RNKeychainManager: {
      ...constants({}),
      getGenericPasswordForOptions: async ({ service }) =>
        service in secrets && own({ service, password: secrets[service] }),
      async setGenericPasswordForOptions({ service }, username, password) {
        if (!username || !password) throw new Error('The phone refuses empty texts');
        secrets[service] = password;
        return own({ service, storage: 'pretended' });
      },
      resetGenericPasswordForOptions: async ({ service }) => delete secrets[service],
    },
    ...network({ fetch, own, emit }),
  };

  return {
    seen,
    askedFor,
    moduleOf(name) {
      askedFor.add(name);
      return modules[name] ?? null;
    },
  };
}

/** Takes every call, and answers only those that are given. */
function silent(calls = {}) {
  return new Proxy(calls, { get: (given, name) => given[name] ?? (() => {}) });
}

/** Answers come as events, their bodies as blobs that the file reader opens. */
function network({ fetch, own, emit }) {
  const bodies = new Map();

  async function answer(id, url, init) {
    const response = await fetch(new Request(url, init));
    bodies.set(String(id), await response.text());
    emit('didReceiveNetworkResponse', own([id, response.status, {}, url]));
    emit('didReceiveNetworkData', own([id, { blobId: String(id), offset: 0, size: 1 }]));
    emit('didCompleteNetworkResponse', own([id, null]));
  }

  return {
    Networking: silent({
      sendRequest(method, url, id, headers, { string: body }) {
        answer(id, url, { method, headers: [...headers].map((header) => [...header]), body }).catch(
          () => emit('didCompleteNetworkResponse', own([id, 'No answer'])),
        );
      },
    }),
    BlobModule: silent({
      getConstants: () => own({ BLOB_URI_SCHEME: 'content' }),
      release: (id) => bodies.delete(id),
    }),
    FileReaderModule: { readAsText: async ({ blobId }) => bodies.get(blobId) },
  };
}
