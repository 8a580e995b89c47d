/*
 * Checks activityTransactions on withdrawals in two ways: with hand-made steps, where each request
 * must come out as one line, and with a sandbox account, where the lines must add up to what is
 * available.
 */
import { coerceActivityPage } from '@/api/portfolio';
import { initI18n } from '@/i18n';

import { sum } from '../../../../sandbox/accounts';
import { openRegular, REGULAR_PHONE } from '../../../../sandbox/regular';
import { anActivityItem } from '../../../../sandbox/samples/money';
import { activityItem } from '../../../../sandbox/wire/money';
import { World } from '../../../../sandbox/world';
import { activityTransactions } from './activityTransactions';

beforeAll(() => initI18n('en'));

const step = (txType: string, amount: string, requestId?: string) =>
  anActivityItem({ category: 'withdraw', amount, meta: { requestId }, ref: { txType } });
const hold = (requestId?: string) => step('WITHDRAW_HOLD', '-1000', requestId);

// Seven steps, newest first, give five lines: the older holds of 'paid' and 'returned' drop out,
// and the two holds without an id both stay.
test('a withdrawal is one line, which tells where it stands', () => {
  const rows = activityTransactions([
    step('WITHDRAW_RELEASE', '1000', 'returned'),
    hold('open'),
    step('WITHDRAW', '-1000', 'paid'),
    hold('paid'),
    hold('returned'),
    hold(),
    hold(),
  ]);
  const open = ['Withdrawal', 'Pending', -1000, undefined];
  expect(rows.map(({ title, tag, amount, neutralAmount }) => [title, tag, amount, neutralAmount])).toEqual([
    ['Withdrawal', 'Refund', 1000, true],
    open,
    ['Withdrew money', 'Cash out', -1000, undefined],
    open,
    open,
  ]);
});

test('the lines of a long history add up to the balance', () => {
  const world = new World({ seed: 1, clock: 'still' });
  openRegular(world);
  const { ledger, available } = world.accountOfPhone(REGULAR_PHONE)!;
  // Newest first, as the steps above are.
  const { items } = coerceActivityPage({ items: ledger.toReversed().map((line) => activityItem(line)) });
  // A returned withdrawal shows its amount but counts as 0, because its hold has no line either.
  // Whole paise keep the sum exact.
  const paise = activityTransactions(items).map(({ amount, neutralAmount }) =>
    neutralAmount ? 0 : Math.round(amount * 100),
  );
  expect(paise.reduce((total, one) => total + one, 0)).toBe(sum(available));
});
