/** How the readers of matches, squads and players take a field that the server names in more than one way. */
import { pick, type UnknownRecord } from '@/core/read';
import { isSafeAddress } from '@/core/safeAddress';
import { isLocalBuild } from '@/core/settings';

/** The first of these fields that holds a text; empty when none does. Numbers are no text here. */
export function textIn(record: UnknownRecord, ...names: string[]): string {
  for (const name of names) {
    const value = record[name];
    if (typeof value === 'string' && value.trim() !== '') return value.trim();
  }
  return '';
}

/** As numbers are written in these answers: also as text or as a flag, and nothing at all is 0. */
function toNumber(value: unknown): number {
  if (value === null || typeof value === 'boolean') return Number(value);
  if (typeof value === 'string') return Number(value.trim());
  return typeof value === 'number' ? value : Number.NaN;
}

/** A limit of the team rules; NaN where the server gave none that can be used. */
export function ruleNumber(value: unknown): number {
  const number = toNumber(value);
  return Number.isFinite(number) ? number : Number.NaN;
}

/** The first of these fields that was sent. One that makes no number is not rescued by the next. */
export function numberIn(record: UnknownRecord, ...names: string[]): number | null {
  const number = ruleNumber(pick(record, ...names));
  return Number.isNaN(number) ? null : number;
}

/** Pictures come sealed; the servers on a developer's own machine have no seal to give. */
export const isPictureAddress = (address: string) =>
  address.startsWith('https://') || (isLocalBuild() && isSafeAddress(address));
