/**
 * Checks what loading the module does to the phone: it defines a task and registers it, or stays
 * silent where push is not available. The cases set `mockPhone` first and then load a fresh copy,
 * because the work happens during loading.
 */
const mockRegisterTask = jest.fn(async () => null);
const mockDefineTask = jest.fn();
const mockPhone = { isPreview: false, hasModule: true };
jest.mock('./runningBuild', () => ({ isPreviewClient: () => mockPhone.isPreview }));
jest.mock('expo-task-manager', () => ({ defineTask: mockDefineTask }));
jest.mock('expo', () => ({
  requireNativeModule: () => {
    if (!mockPhone.hasModule) throw new Error('Cannot find native module');
    return { registerTaskAsync: mockRegisterTask };
  },
}));

/**
 * A separate module registry makes the top-level code run again at each call.
 */
const start = () => jest.isolateModules(() => void require('./backgroundPush'));

test('the handler is there once the app has loaded, under the name that the phone calls', async () => {
  start();
  // Both calls are made before the handler's first wait, so they can be read without awaiting
  // anything.
  const [name, handle] = mockDefineTask.mock.calls[0] as [string, () => Promise<void>];
  expect(mockRegisterTask).toHaveBeenCalledWith(name);
  await expect(handle()).resolves.toBeUndefined();
});

test.each([
  ['the preview app, which has no push', { isPreview: true }],
  ['a build that lacks the module', { hasModule: false }],
])('%s starts without it', async (_case, fields) => {
  // The defaults are put back first, so one row cannot inherit the setting of another.
  Object.assign(mockPhone, { isPreview: false, hasModule: true }, fields);
  mockRegisterTask.mockClear();
  start();
  await Promise.resolve(); // a rejection that nobody handles would end the app
  expect(mockRegisterTask).not.toHaveBeenCalled();
});
