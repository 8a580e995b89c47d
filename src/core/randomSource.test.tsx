/**
 * Checks, by putting a crypto object on the global before the installer runs, that random bytes
 * come from the phone only where the engine has none.
 */
const native = { current: null as { getRandomValues: (array: Uint8Array) => void } | null };
jest.mock('expo', () => ({ requireOptionalNativeModule: () => native.current }));

const held = Object.getOwnPropertyDescriptor(globalThis, 'crypto');
afterEach(() =>
  Object.defineProperty(globalThis, 'crypto', held ?? { value: undefined, configurable: true }),
);

const runIn = (value: unknown) => {
  Object.defineProperty(globalThis, 'crypto', { value, configurable: true, writable: true });
  const { installRandomSource } = require('./randomSource') as typeof import('./randomSource');
  // The module runs its installer only when it is first loaded, so a later case that gets the
  // loaded module back needs this call to patch its own crypto object.
  installRandomSource();
};

test.each([
  ['no crypto object', () => undefined],
  ['a crypto object without random bytes', () => ({ subtle: {} })],
])('an engine with %s gets the random bytes of the phone, found at each call', (_case, engine) => {
  runIn(engine());
  native.current = null;
  expect(() => crypto.getRandomValues(new Uint8Array(2))).toThrow('rebuild the app');

  // It was null at the install and at the call before, so a lookup kept from then would still
  // throw here.
  native.current = { getRandomValues: (array) => void array.fill(7) };
  const bytes = new Uint8Array(2);
  expect(crypto.getRandomValues(bytes)).toBe(bytes);
  expect([...bytes]).toEqual([7, 7]);
});

test('a source that works is left alone', () => {
  const engine = { getRandomValues: jest.fn((bytes: Uint8Array) => bytes) };
  runIn(engine);
  crypto.getRandomValues(new Uint8Array(2));
  expect(engine.getRandomValues).toHaveBeenCalledTimes(1);
});
