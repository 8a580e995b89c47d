/**
 * Gives the phone's engine the `crypto.getRandomValues` that it lacks. It runs when it is imported, which must happen
 * before any module that draws random bytes is loaded.
 */
import { requireOptionalNativeModule } from 'expo';

interface NativeCrypto {
  getRandomValues?: (array: ArrayBufferView) => void;
}

/** Not through the package's own functions: in development some of them fall back on bytes that can be guessed. */
function getRandomValues<Bytes extends ArrayBufferView>(array: Bytes): Bytes {
  const native = requireOptionalNativeModule<NativeCrypto>('ExpoCrypto');
  if (!native?.getRandomValues) {
    throw new Error('The crypto module is not in this build of the app; rebuild the app with it.');
  }
  native.getRandomValues(array);
  return array;
}

export function installRandomSource(): void {
  const held = globalThis.crypto as Crypto | undefined;
  if (typeof held?.getRandomValues === 'function') return;
  const define = (target: object, name: string, value: unknown) =>
    Object.defineProperty(target, name, { value, configurable: true, writable: false, enumerable: false });
  if (held) define(held, 'getRandomValues', getRandomValues);
  else define(globalThis, 'crypto', define({}, 'getRandomValues', getRandomValues));
}

installRandomSource();
