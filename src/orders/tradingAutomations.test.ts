/*
 * Checks how automation records from the server are read, how many shares they hold back, and
 * which legs are sent. Sample records are varied by a few fields, and the expected values pin the
 * rounding, the fallbacks and the cases that give null.
 */
import { anAutomation } from '../../sandbox/samples/trading';
import {
  automationReservedShares,
  buildAttachAutomationsBody,
  buildPlaceBuyAutomations,
  findActiveAutomation,
  parseTradingAutomation,
  parseTradingAutomations,
  readAutomationsEnabled,
  readPlaceOrderContextAutomations,
} from './tradingAutomations';

// The last column names only the fields to compare, and null means that the whole record is
// dropped. The number 4.5 becomes '4.50' while the text '4.5' stays as sent, and '12.9' shares are
// floored to 12.
test.each([
  [
    'a price as a number',
    { triggerPrice: 4.5, sellPrice: undefined },
    { triggerPrice: '4.50', sellPrice: '4.50' },
  ],
  ['a price as a text', { triggerPrice: '4.5' }, { triggerPrice: '4.5' }],
  ['shares as a text', { shares: '12.9' }, { shares: 12 }],
  ['a number for a name', { automationNo: 17 }, null],
  ['no price', { triggerPrice: '' }, null],
  ['no shares', { shares: 'abc' }, null],
  ['a kind of tomorrow', { kind: 'trailing' }, null],
  ['a status of tomorrow', { status: 'paused' }, null],
])('an automation of the server: %s', (_case, fields, read) => {
  const automation = parseTradingAutomation({ ...anAutomation(), ...fields });
  if (read) expect(automation).toMatchObject(read);
  else expect(automation).toBeNull();
});

test('the context holds automations in one of two places', () => {
  const [one, other] = [anAutomation(), anAutomation({ automationNo: '2' })];
  // The inner list holds number 2 throughout, so '2' comes out when the outer list is absent or
  // has no readable record.
  const numbers = (automations: unknown) =>
    readPlaceOrderContextAutomations({ automations, data: { automations: [other] } }).map(
      ({ automationNo }) => automationNo,
    );
  expect([numbers([one]), numbers([{ ...one, kind: null }]), numbers(undefined)]).toEqual([
    ['101001'],
    ['2'],
    ['2'],
  ]);
  // A missing context counts as enabled, but one false in either place switches automations off.
  expect(readAutomationsEnabled(null)).toBe(true);
  expect(readAutomationsEnabled({ automationsEnabled: true, data: { automationsEnabled: false } })).toBe(
    false,
  );
});

const profit = (fields = {}) => anAutomation({ shares: 30, ...fields });
const loss = (fields = {}) => anAutomation({ kind: 'stop_loss', shares: 20, ...fields });

test('the legs of an outcome guard the same shares, while they are active', () => {
  const reserved = (...automations: object[]) => automationReservedShares(automations, '101-yes');
  expect(reserved(profit(), loss())).toBe(30);
  // The triggered 30 no longer count and the 50 belong to another outcome, which leaves 20.
  expect(reserved(profit({ status: 'triggered' }), loss(), loss({ outcomeId: '101-no', shares: 50 }))).toBe(
    20,
  );
  const legs = parseTradingAutomations([profit({ status: 'triggered' }), profit({ automationNo: '2' })]);
  expect(findActiveAutomation(legs, '101-yes', 'book_profit')?.automationNo).toBe('2');
});

test('only legs that the server does not have are sent', () => {
  // 4.999 goes out as '5.00'.
  const leg = { enabled: true, price: 4.999, shares: 5, automationNo: null, status: null };
  const saved = { ...leg, shares: 9, automationNo: 'A1' };
  const stopLoss = { price: '5.00', shares: 5 };
  expect(buildPlaceBuyAutomations({ bookProfit: saved, stopLoss: leg })).toEqual({ stopLoss });
  const held = { marketNo: '101', outcomeId: '7' };
  expect(buildAttachAutomationsBody({ ...held, bookProfit: saved, stopLoss: leg })).toEqual({
    ...held,
    stopLoss,
  });
  // One leg is saved and the other switched off, so there is no body to send.
  expect(
    buildAttachAutomationsBody({ ...held, bookProfit: saved, stopLoss: { ...leg, enabled: false } }),
  ).toBeNull();
});
