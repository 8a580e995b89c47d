/*
 * Checks secure storage against a slow and a refusing SecureStore: a write or delete made during a
 * pending read wins over what that read brings, and a refused write leaves no older secret behind.
 */
import * as SecureStore from 'expo-secure-store';

import { deleteSecureItem, getSecureItem, setSecureItem } from './secureStorage';

test.each<[string, () => Promise<void>, string | null]>([
  ['deleted', () => deleteSecureItem('deleted'), null],
  ['written', () => setSecureItem('written', 'new'), 'new'],
])('a secret that is %s during its first read stays so', async (key, change, expected) => {
  let read: (value: string) => void = () => {};
  jest.spyOn(SecureStore, 'getItemAsync').mockReturnValueOnce(new Promise((resolve) => (read = resolve)));
  const first = getSecureItem(key);
  await change();
  // Resolves only after the change is through, so the first read delivers an outdated value and
  // must still answer with the changed one.
  read('old');
  expect([await first, await getSecureItem(key)]).toEqual([expected, expected]);
});

test('what the phone refuses to store lasts as long as the app, and replaces what was stored before', async () => {
  await SecureStore.setItemAsync('tokens', 'spent');
  jest.spyOn(SecureStore, 'setItemAsync').mockRejectedValueOnce(new Error('Could not encrypt the value'));
  await setSecureItem('tokens', 'new');
  expect(await getSecureItem('tokens')).toBe('new');
  expect(await SecureStore.getItemAsync('tokens')).toBeNull();
});
