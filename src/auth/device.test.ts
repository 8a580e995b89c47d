/*
 * Covers what a request tells the server about the device: its label, its install id and the risk
 * fields made from them. The tests spy on the same module objects that the code under test calls,
 * and the stored id carries over from step to step.
 */
import * as browserFacts from './deviceFacts';
import { describeDevice, type DeviceFacts } from './describeDevice';
import { buildRiskAuthFields, DEVICE_INSTALL_ID_KEY, getDeviceInstallId } from './deviceRisk';
import * as browserStorage from './secureStorage';

// Callers are checked against the browser's files; the phone's must offer the same.
const facts: typeof import('./deviceFacts.native') = browserFacts;
const storage: typeof import('./secureStorage.native') = browserStorage;

/**
 * Each row below overrides only the facts it is about.
 */
const phone: DeviceFacts = { isDevice: true, osName: 'Android', osVersion: '15', modelName: 'Pixel 8' };

test.each<[Partial<DeviceFacts>, string | null]>([
  [{}, 'Pixel 8 (Android 15)'],
  [{ modelName: null }, 'Android (Android 15)'],
  [{ osVersion: null }, 'Pixel 8'],
  [{ isDevice: false }, 'Android Emulator'],
  [{ osName: 'iPadOS', modelName: null }, 'iPadOS 15'],
  [{ osName: 'iOS', modelName: null, osVersion: ' ' }, 'iOS'],
  [{ modelName: ' ', osVersion: null }, null],
])('a device with %j is called %s', (facts, label) => {
  expect(describeDevice({ ...phone, ...facts })).toBe(label);
});

test('the install id stays, and a damaged one is replaced', async () => {
  const made = await getDeviceInstallId();
  expect(made).toMatch(/^[\da-f-]{36}$/);
  expect(await getDeviceInstallId()).toBe(made);
  // Blank text counts as no id, so a new one is made and stored.
  await storage.setSecureItem(DEVICE_INSTALL_ID_KEY, '  ');
  const replaced = await getDeviceInstallId();
  expect(replaced).toMatch(/^[\da-f-]{36}$/);
  expect(replaced).not.toBe(made);
  // An overlong id is not replaced but cut from 80 to 64 characters.
  await storage.setSecureItem(DEVICE_INSTALL_ID_KEY, 'x'.repeat(80));
  expect(await getDeviceInstallId()).toHaveLength(64);
});

test('a VPN is told, and a failing storage stops no request', async () => {
  jest.spyOn(facts, 'getVpnActive').mockResolvedValueOnce(true);
  jest.spyOn(storage, 'getSecureItem').mockRejectedValueOnce(new Error('keystore'));
  // The failed read gives a null id, so the id is missing from body and header alike, while the
  // other fields still go out.
  expect(await buildRiskAuthFields('send')).toEqual({
    body: { vpnActive: true, platform: 'android' },
    headers: {},
  });
});
