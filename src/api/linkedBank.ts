/** The bank account that the user's money is paid out to, as the payment API last told it. Nothing of it is stored. */
import { ApiError } from '@/core/errors';
import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { isOutcomeUnknown } from '@/core/outcome';
import { isRecord, readRecord } from '@/core/read';
import { onSignOut } from '@/core/session';

import { requestJson, type RequestOptions } from './request';

export type LinkedBank =
  | { linked: false }
  | { linked: true; accountName: string; ifsc: string; accountLast4: string };

/** One record stands for it everywhere, so that hearing it again changes nothing. */
const NOT_LINKED: LinkedBank = { linked: false };

export class LinkedBankError extends ApiError {
  override name = 'LinkedBankError';

  constructor(
    /** 0 for a draft that was not sent, 200 for an answer that makes no sense. */
    status: number,
    /** What the server says to the user about the form. */
    readonly formMessage: string | null = null,
  ) {
    super(formMessage ?? 'Bank request failed', status);
  }
}

export interface BankDraft {
  accountName: string;
  ifsc: string;
  account: string;
}

export const ACCOUNT_NAME_MAX = 120;

export const bankSaveBody = ({ accountName, ifsc, account }: BankDraft): BankDraft => ({
  accountName: accountName.trim(),
  ifsc: ifsc.trim().toUpperCase(),
  account: account.replace(/\s/g, ''),
});

export interface BankDraftErrors {
  accountName?: 'required' | 'max';
  ifsc?: 'invalid';
  account?: 'invalid';
}

/** Null for a draft that can be sent. */
export function bankDraftErrors(draft: BankDraft): BankDraftErrors | null {
  const { accountName, ifsc, account } = bankSaveBody(draft);
  const errors: BankDraftErrors = {};
  if (accountName === '') errors.accountName = 'required';
  else if (accountName.length > ACCOUNT_NAME_MAX) errors.accountName = 'max';
  if (!/^[A-Z]{4}0[A-Z0-9]{6}$/.test(ifsc)) errors.ifsc = 'invalid';
  if (!/^[0-9]{9,18}$/.test(account)) errors.account = 'invalid';
  return Object.keys(errors).length > 0 ? errors : null;
}

export const maskedAccountLast4 = (last4: string): string => `••••${last4}`;

export const linkedBankRowLabel = (bank: LinkedBank | null): string | null =>
  bank?.linked ? `${bank.ifsc} · ${maskedAccountLast4(bank.accountLast4)}` : null;

const isFilled = (value: unknown): value is string => typeof value === 'string' && value !== '';

function parseLinkedBank(body: unknown): LinkedBank {
  const { linked, accountName, ifsc, accountLast4 } = readRecord(body);
  if (linked === false) return NOT_LINKED;
  const isComplete = isFilled(accountName) && isFilled(ifsc) && isFilled(accountLast4);
  // Taken for "none", a broken answer would offer to link an account over the one that is there.
  if (linked !== true || !isComplete || !/^[0-9]{4}$/.test(accountLast4)) throw new LinkedBankError(200);
  return { linked, accountName, ifsc, accountLast4 };
}

/** Says that the server lacks a key of its own; no user can do anything about it. */
const MISSING_KEY = 'missing_account_key';

async function readFailure(response: Response): Promise<LinkedBankError> {
  const body: unknown = await response.json().catch(() => null);
  const { code, error, message } = isRecord(body) ? body : {};
  const isForForm = response.status === 400 && (isFilled(code) ? code : error) !== MISSING_KEY;
  const formMessage = isForForm && isFilled(message) && message !== MISSING_KEY ? message : null;
  return new LinkedBankError(response.status, formMessage);
}

const requestBank = async (options?: RequestOptions): Promise<LinkedBank> =>
  parseLinkedBank(await requestJson('pay', '/v1/pay/bank', { ...options, failure: readFailure }));

/** Null while not known. */
const bank = createModuleStore<LinkedBank | null>(null);

export const getLinkedBankSnapshot = bank.get;
export const subscribeLinkedBank = bank.subscribe;
export const useLinkedBank = (): LinkedBank | null => useModuleStore(bank);

/** Goes up with each change and each sign-out; an answer to anything that began before comes too late. */
let generation = 0;

function publish(next: LinkedBank, askedIn: number): void {
  if (askedIn === generation) bank.set(next);
}

export async function loadLinkedBank(): Promise<void> {
  const askedIn = generation;
  publish(await requestBank(), askedIn);
}

/**
 * Withdrawals go to this account. Without an answer nobody can tell whether the change was made, so the account is read
 * again; when that fails too, none is known any more.
 */
async function change(
  options: RequestOptions,
  isMade: (now: LinkedBank) => boolean,
  onMade = () => {},
): Promise<void> {
  const askedIn = (generation += 1);
  let now: LinkedBank | null;
  let failure: unknown = null;
  try {
    now = await requestBank(options);
  } catch (error) {
    if (!isOutcomeUnknown(error) || askedIn !== generation) throw error;
    now = await requestBank().catch(() => null);
    if (now === null || !isMade(now)) failure = error;
  }
  if (failure === null) onMade();
  if (askedIn === generation) {
    generation += 1; // whoever asked while the change was on its way may have been told of the account before
    bank.set(now);
  }
  if (failure !== null) throw failure;
}

/** `onSaved` runs before the store changes, so that the form is empty when the new account shows. */
export async function saveLinkedBank(draft: BankDraft, onSaved: () => void): Promise<void> {
  if (bankDraftErrors(draft)) throw new LinkedBankError(0);
  const body = bankSaveBody(draft);
  const before = bank.get();
  // An account that looks as before may be the one before: they can differ in digits that the server doesn't tell.
  const isMade = (now: LinkedBank) =>
    now.linked &&
    now.ifsc === body.ifsc &&
    body.account.endsWith(now.accountLast4) &&
    !(before?.linked && linkedBankRowLabel(before) === linkedBankRowLabel(now));
  await change({ method: 'PUT', body }, isMade, onSaved);
}

export const removeLinkedBank = (): Promise<void> => change({ method: 'DELETE' }, ({ linked }) => !linked);

export function clearLinkedBankMemory(): void {
  generation += 1;
  bank.set(null);
}

onSignOut(clearLinkedBankMemory);
