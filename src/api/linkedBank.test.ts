/*
 * Runs the linked bank's store against a fetch that holds each request open until the test answers
 * it by its number. Answers can so come late, in the wrong order or as failures, which is what the
 * store's generation counter and its second reading are for. Each test starts signed in, with
 * nothing known of the bank and with the numbering back at 0.
 */
import { setTokens } from '@/auth/tokenStore';
import { clearUserMemories } from '@/core/session';

import {
  bankDraftErrors,
  getLinkedBankSnapshot,
  linkedBankRowLabel,
  loadLinkedBank,
  removeLinkedBank,
  saveLinkedBank,
  subscribeLinkedBank,
} from './linkedBank';

/**
 * Typed carelessly on purpose. Cleaned, it is the same account as `bank` below, whose 9012 are the
 * last digits of 123456789012.
 */
const draft = { accountName: ' Asha Patel ', ifsc: ' hdfc0001234 ', account: '1234 5678 9012' };
const bank = { linked: true, accountName: 'Asha Patel', ifsc: 'HDFC0001234', accountLast4: '9012' };

type Answer = [status: number, body: unknown];
/**
 * One resolver for each request under way, in the order they were sent: the index is the number
 * that `answer` takes.
 */
const answers: ((answer: Answer) => void)[] = [];
const sent: RequestInit[] = [];

/** Answers the request that came as the given one, in whatever order. */
const answer = async (request: number, ...reply: Answer) => {
  // The request may not have gone out yet: a save that fails sends its second one only after the
  // first was answered.
  while (answers.length <= request) await new Promise((resolve) => setTimeout(resolve, 1));
  answers[request]?.(reply);
};

beforeEach(async () => {
  clearUserMemories();
  answers.length = 0;
  sent.length = 0;
  await setTokens({ accessToken: 'a', refreshToken: 'r', expiresAtMs: Date.now() + 900_000 });
  globalThis.fetch = async (_url, init) => {
    // Noted before the wait, so that a request can be looked at even while it has no answer.
    sent.push(init ?? {});
    const [status, body] = await new Promise<Answer>((resolve) => answers.push(resolve));
    return Response.json(body, { status });
  };
});

test.each<[string, object, object | null]>([
  ['written with blanks and in small letters', {}, null],
  ['a blank name', { accountName: ' ' }, { accountName: 'required' }],
  ['a long name', { accountName: 'n'.repeat(121) }, { accountName: 'max' }],
  ['the letter O for the zero', { ifsc: 'HDFCO001234' }, { ifsc: 'invalid' }],
  ['eight digits', { account: '12345678' }, { account: 'invalid' }],
])('bank form: %s', (_case, fields, errors) => {
  expect(bankDraftErrors({ ...draft, ...fields })).toEqual(errors);
});

test('a saved account shows after the form was emptied, by its last four digits only', async () => {
  const events: string[] = [];
  const unsubscribe = subscribeLinkedBank(() => events.push('shown'));
  const saved = saveLinkedBank(draft, () => events.push('emptied'));
  await answer(0, 200, bank);
  await saved;
  unsubscribe();
  // The form is emptied before the store changes, so the full number is gone by the time the
  // masked one shows.
  expect(events).toEqual(['emptied', 'shown']);
  expect(sent[0]?.body).toBe('{"accountName":"Asha Patel","ifsc":"HDFC0001234","account":"123456789012"}');
  expect(linkedBankRowLabel(getLinkedBankSnapshot())).toBe('HDFC0001234 · ••••9012');
});

test('hearing again that there is none wakes nobody', async () => {
  const woken = jest.fn();
  const unsubscribe = subscribeLinkedBank(woken);
  for (const request of [0, 1]) {
    const loaded = loadLinkedBank();
    await answer(request, 200, { linked: false });
    await loaded;
  }
  unsubscribe();
  // The first answer turns "not known" into "none". The second brings the same record again, which
  // is no change.
  expect(woken).toHaveBeenCalledTimes(1);
});

test.each<[string, () => Promise<void>]>([
  ['load', loadLinkedBank],
  ['save', () => saveLinkedBank(draft, () => {})],
])('a %s that ends after the sign-out does not bring the bank back', async (_case, start) => {
  const ended = start();
  // Signing out must come while the request is under way. It raises the generation, so the answer
  // no longer matches the one noted at the start.
  while (answers.length === 0) await new Promise((resolve) => setTimeout(resolve, 1));
  clearUserMemories();
  await answer(0, 200, bank);
  await ended;
  expect(getLinkedBankSnapshot()).toBeNull();
});

test('of a save and a removal that overlap, the later one counts', async () => {
  const saved = saveLinkedBank(draft, () => {});
  const removed = removeLinkedBank();
  // The removal is answered first and stored. The save's answer then belongs to an older
  // generation and is dropped, although it comes last.
  await answer(1, 200, { linked: false });
  await answer(0, 200, bank);
  await Promise.all([saved, removed]);
  expect(getLinkedBankSnapshot()).toEqual({ linked: false });
});

test.each<[string, Answer, object]>([
  ['a reason for the user', [400, { message: 'Name differs' }], { formMessage: 'Name differs', status: 400 }],
  ['a missing key', [400, { code: 'missing_account_key', message: 'No key' }], { formMessage: null }],
  ['an error of its own', [500, { message: 'Down' }], { formMessage: null, message: 'Bank request failed' }],
  ['three digits', [200, { ...bank, accountLast4: '012' }], { status: 200, formMessage: null }],
])('a server that answers with %s', async (_case, reply, error) => {
  const saved = expect(saveLinkedBank(draft, () => {})).rejects.toMatchObject(error);
  await answer(0, ...reply);
  // A 400 is a clear no. After the others the change may have been made, so the account is read
  // again; this 503 leaves it unknown, and the save rejects with its first error.
  if (reply[0] !== 400) await answer(1, 503, {}); // asked what became of it
  await saved;
  expect(getLinkedBankSnapshot()).toBeNull();
});

const older = { ...bank, accountLast4: '1111' };
const DOWN: Answer = [503, {}];

// The columns are the account before, the answer to the second reading, whether the save counts as
// made, and what is known afterwards. In the third row both labels end in 9012, so the reading
// proves nothing and the save fails.
test.each<[string, object, Answer, boolean, object | null]>([
  ['was made', older, [200, bank], true, bank],
  ['was not made', older, [200, older], false, older],
  ['may have been made, as both accounts end alike', bank, [200, bank], false, bank],
  ['may have been made, as nobody answers', older, DOWN, false, null],
])('a change without an answer %s', async (_case, before, now, isMade, known) => {
  const loaded = loadLinkedBank();
  await answer(0, 200, before);
  await loaded;
  const onSaved = jest.fn();
  const saved = saveLinkedBank(draft, onSaved).then(
    () => true,
    () => false,
  );
  await answer(1, ...DOWN);
  await answer(2, ...now);
  expect([await saved, onSaved.mock.calls.length]).toEqual([isMade, isMade ? 1 : 0]);
  expect(getLinkedBankSnapshot()).toEqual(known);
});

test('what was read while a change was under way does not hide it', async () => {
  // If the save raises the generation from 4 to 5, the load notes 5. The finished save raises it
  // to 6, so the load's older account is dropped.
  const saved = saveLinkedBank(draft, () => {});
  const loaded = loadLinkedBank();
  await answer(0, 200, bank);
  await saved;
  await answer(1, 200, older);
  await loaded;
  expect(getLinkedBankSnapshot()).toEqual(bank);
});
