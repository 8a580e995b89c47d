/*
 * Makes keys first with a platform generator that throws, then with one that answers.
 */
import * as crypto from 'expo-crypto';

import { newIdempotencyKey } from './idempotencyKey';

test('every order gets a key of its own, also where the platform makes none', () => {
  jest.spyOn(crypto, 'randomUUID').mockImplementation(() => {
    throw new TypeError('crypto.randomUUID is not a function');
  });
  const keys = Array.from({ length: 50 }, newIdempotencyKey);
  // Many of these may share a millisecond, so the random part has to tell them apart.
  expect(new Set(keys).size).toBe(50);
  expect(keys[0]).toMatch(/^\d+-[a-z\d]{1,9}$/);

  jest.mocked(crypto.randomUUID).mockReturnValue('0b8f6e0e-6c1f-4a53-9c55-0d6c2b0a7a11');
  expect(newIdempotencyKey()).toBe('0b8f6e0e-6c1f-4a53-9c55-0d6c2b0a7a11');
});
