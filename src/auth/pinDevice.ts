/*
 * Keeps the record with which a signed-out user can sign in by PIN, and reads why the server
 * refused one. A key and its lifetime become a record with an absolute end, stored as JSON under a
 * single name, so a new one replaces the last. Every read goes through one parser that turns a
 * broken or expired record into null, and the hook hands that result to a screen.
 */
import { useEffect, useState } from 'react';

import { ApiError } from '@/core/errors';
import { readOneOf, readRecord } from '@/core/read';

import { parseBody } from './authTransport';
import { deleteSecureItem, getSecureItem, setSecureItem } from './secureStorage';

export const PIN_DEVICE_STORAGE_KEY = 'velun_pin_device_v1';

/** What lets the last account sign in here with its PIN alone. The PIN itself is kept nowhere. */
export interface RememberedPinDevice {
  deviceKey: string;
  accountLabel: string;
  expiresAtMs: number;
}

export function rememberedPinDevice(
  deviceKey: string,
  expiresInSec: number,
  accountLabel: string,
  nowMs = Date.now(),
): RememberedPinDevice {
  // A lifetime of 60 at time 1000 ends at 61000. A NaN end turns into null in JSON, which the
  // parser takes for no device.
  return { deviceKey, accountLabel, expiresAtMs: nowMs + expiresInSec * 1000 };
}

/** Null also for a key that the server no longer takes. */
export function parseRememberedPinDevice(
  stored: string | null,
  nowMs = Date.now(),
): RememberedPinDevice | null {
  const { deviceKey, accountLabel, expiresAtMs } = readRecord(parseBody(stored));
  if (typeof deviceKey !== 'string' || !deviceKey) return null;
  // An end equal to `nowMs` is already over.
  if (typeof expiresAtMs !== 'number' || expiresAtMs <= nowMs) return null;
  return { deviceKey, accountLabel: typeof accountLabel === 'string' ? accountLabel : '', expiresAtMs };
}

export async function getRememberedPinDevice(): Promise<RememberedPinDevice | null> {
  return parseRememberedPinDevice(await getSecureItem(PIN_DEVICE_STORAGE_KEY));
}

export const setRememberedPinDevice = (device: RememberedPinDevice) =>
  setSecureItem(PIN_DEVICE_STORAGE_KEY, JSON.stringify(device));

/**
 * Never rejects, so a caller that clears the device while handling an error can still throw that
 * first error.
 */
export const clearRememberedPinDevice = () => deleteSecureItem(PIN_DEVICE_STORAGE_KEY).catch(() => {});

/** As it stood when the screen opened; undefined while that is being read. */
export function useRememberedPinDevice(): RememberedPinDevice | null | undefined {
  const [device, setDevice] = useState<RememberedPinDevice | null>();
  useEffect(() => {
    let isMounted = true;
    // A failed read counts as no device; otherwise the screen would wait on undefined for good.
    void getRememberedPinDevice()
      .catch(() => null)
      .then((read) => {
        if (isMounted) setDevice(read);
      });
    return () => {
      isMounted = false;
    };
  }, []);
  return device;
}

/** "+91 ••••••3210" or "r•••@mail.in": enough for its owner, too little for anyone else. */
export function maskedAccountLabel(phone?: string | null, email?: string | null): string {
  const digits = (phone ?? '').replace(/\D/g, '');
  // Of the 12 digits in +919876543210, 987654 become six dots, 3210 stays, and the leading 91
  // gives way to the fixed prefix. Four digits or fewer would show whole, so the email is tried
  // instead.
  if (digits.length > 4) return `+91 ${digits.slice(-10, -4).replace(/./g, '•')}${digits.slice(-4)}`;
  const address = (email ?? '').trim();
  const at = address.indexOf('@');
  // Three dots whatever the length of the name; with nothing before the @ the label is empty.
  return at > 0 ? `${address.slice(0, 1)}•••${address.slice(at)}` : '';
}

const PIN_CODES = [
  'pin_incorrect',
  'pin_locked',
  'pin_not_set',
  'pin_already_set',
  'pin_device_not_remembered',
  'pin_reset_no_email',
] as const;

export interface PinFailure {
  code: (typeof PIN_CODES)[number] | 'other';
  attemptsLeft: number | null;
}

/** Why the server refused a PIN request. */
export function pinFailure(error: unknown): PinFailure {
  if (!(error instanceof ApiError)) return { code: 'other', attemptsLeft: null };
  const body = readRecord(parseBody(error.body));
  // The reason may lie nested under `error.details.response`; without that, the body itself is
  // read.
  const { code, attemptsLeft } = readRecord(readRecord(readRecord(body.error).details).response ?? body);
  // 0 is a count, while -1 and 1.5 become null.
  const isCount = typeof attemptsLeft === 'number' && Number.isInteger(attemptsLeft) && attemptsLeft >= 0;
  return { code: readOneOf(code, PIN_CODES, 'other'), attemptsLeft: isCount ? attemptsLeft : null };
}
