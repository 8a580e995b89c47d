// The phone's own services, as the component tests see them.
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('@react-native-community/netinfo', () =>
  require('@react-native-community/netinfo/jest/netinfo-mock.js'),
);

jest.mock('expo-secure-store', () => {
  // Lives as long as the mocked module: what one test stores, a later one in the same test file
  // still finds, unless it is deleted or the modules are reset.
  const held = new Map();
  return {
    // A key that was never set reads as null, while a stored empty string comes back as it is.
    getItemAsync: async (key) => held.get(key) ?? null,
    setItemAsync: async (key, value) => void held.set(key, value),
    deleteItemAsync: async (key) => void held.delete(key),
    WHEN_UNLOCKED_THIS_DEVICE_ONLY: 1,
    AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY: 2,
  };
});

// Permission is undetermined at first and denied when asked for; a test of granted notifications
// has to override these answers.
jest.mock('expo-notifications', () => {
  // `remove` does nothing, and no listener is called from here. A test that wants an event takes
  // the handler from the mock's recorded calls.
  const subscription = () => ({ remove: () => {} });
  return {
    AndroidImportance: { DEFAULT: 5, HIGH: 6, MAX: 7 },
    setNotificationHandler: jest.fn(),
    setNotificationChannelAsync: jest.fn(async () => null),
    getPermissionsAsync: jest.fn(async () => ({ status: 'undetermined', granted: false })),
    requestPermissionsAsync: jest.fn(async () => ({ status: 'denied', granted: false })),
    getDevicePushTokenAsync: jest.fn(async () => ({ type: 'android', data: 'device-token' })),
    unregisterForNotificationsAsync: jest.fn(async () => {}),
    scheduleNotificationAsync: jest.fn(async () => 'id'),
    addNotificationReceivedListener: jest.fn(subscription),
    addNotificationResponseReceivedListener: jest.fn(subscription),
    addPushTokenListener: jest.fn(subscription),
    getLastNotificationResponseAsync: jest.fn(async () => null),
    getLastNotificationResponse: jest.fn(() => null),
    clearLastNotificationResponseAsync: jest.fn(async () => {}),
    clearLastNotificationResponse: jest.fn(),
    registerTaskAsync: jest.fn(async () => null),
  };
});
jest.mock('expo-intent-launcher', () => ({ startActivityAsync: jest.fn(async () => ({ resultCode: 0 })) }));
jest.mock('@react-native-community/datetimepicker', () => ({
  __esModule: true,
  default: () => null,
  DateTimePickerAndroid: { open: jest.fn(), dismiss: jest.fn() },
}));
jest.mock('react-native-webview', () => {
  // Required in here because jest lifts `jest.mock` above the imports, where an outer `View` would
  // not be set yet.
  const { View } = require('react-native');
  return { __esModule: true, default: View, WebView: View };
});

// No test reaches a network by accident; one that needs a socket brings its own.
globalThis.WebSocket = class {
  static CONNECTING = 0;
  static OPEN = 1;
  static CLOSING = 2;
  static CLOSED = 3;
  /**
   * Stays at CONNECTING until `close` sets CLOSED: no event is ever sent, so code that waits for
   * an open socket goes on waiting.
   */
  readyState = 0;
  send() {}
  close() {
    this.readyState = 3;
  }
  addEventListener() {}
  removeEventListener() {}
};

// The animation kit's own stand-in, which the router's tests use, knows no keyframes.
jest.mock('react-native-reanimated/mock', () => ({
  ...jest.requireActual('react-native-reanimated/mock'),
  css: { keyframes: (frames) => frames },
  // Gives the points back as an array: cubicBezier(0, 0, 1, 1) becomes [0, 0, 1, 1].
  cubicBezier: (...points) => points,
}));
