/**
 * Checks that one tap is answered once, both within a start and after a restart. `startApp` loads
 * a fresh copy of the module, while this map lives on as the phone's storage.
 */
const mockStored = new Map<string, string>();
jest.mock('@react-native-async-storage/async-storage', () => ({
  getItem: async (key: string) => mockStored.get(key) ?? null,
  setItem: async (key: string, value: string) => void mockStored.set(key, value),
}));
const mockLastResponse = jest.fn();
jest.mock('expo-notifications', () => ({
  setNotificationHandler: () => {},
  getLastNotificationResponse: mockLastResponse,
}));

/** The app's own memory begins anew with each start; what it has stored on the phone stays. */
function startApp() {
  let app: typeof import('./openedMessages');
  jest.isolateModules(() => {
    app = require('./openedMessages');
  });
  return app!;
}

const tapped = (identifier: string) => ({
  notification: { date: 1, request: { identifier, trigger: { type: 'push' }, content: { data: {} } } },
});

test('a tap is answered once, however often the phone names it', async () => {
  mockLastResponse.mockReturnValue(tapped('first'));
  const app = startApp();
  const message = await app.takeStartMessage();
  // The id joins the identifier and the date.
  expect(message).toMatchObject({ id: 'first 1' });
  expect(await app.takeStartMessage()).toBeNull();
  expect(app.noteOpened(message!)).toBe(false);

  // The new copy remembers nothing, so it is the stored 'first 1' that stops the same response
  // here.
  expect(await startApp().takeStartMessage()).toBeNull();
  mockLastResponse.mockReturnValue(tapped('second'));
  expect(await startApp().takeStartMessage()).toMatchObject({ id: 'second 1' });
});
