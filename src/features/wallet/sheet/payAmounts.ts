import { sha256 } from '@noble/hashes/sha2.js';

/** In rupees. */
export const ADD_MONEY_PRESETS = [500, 1000, 5000, 10_000, 25_000];
export const DEFAULT_ADD_AMOUNT = 500;
export const WITHDRAW_PRESETS = [1000, 5000, 10_000, 25_000];
export const DEFAULT_WITHDRAW_AMOUNT = 1000;
/** In paise. */
export const WITHDRAWAL_MINIMUM_MINOR = 100_000;

/** How long an amount may get in its field. */
export const AMOUNT_LENGTH = 10;

const BASE58 = '123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz';

/**
 * An address is 25 bytes, written in base 58. The last four follow from the others, so that a wrong letter shows here:
 * what is sent to an address that nobody has is gone.
 */
export function isTrc20Address(address: string): boolean {
  if (!/^T[1-9A-HJ-NP-Za-km-z]{33}$/.test(address)) return false;
  const bytes = new Uint8Array(25);
  for (const digit of address) {
    let carry = BASE58.indexOf(digit);
    for (let at = bytes.length - 1; at >= 0; at -= 1) {
      carry += bytes[at]! * 58;
      bytes[at] = carry & 255;
      carry >>= 8;
    }
  }
  const checksum = sha256(sha256(bytes.subarray(0, 21)));
  return bytes.subarray(21).every((byte, at) => byte === checksum[at]);
}
