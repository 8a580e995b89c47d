/*
 * Checks when a contest's fee can be pressed and what stands above it. A table covers the user's
 * entries against the limit, and a second test covers the moment at which the contest closes.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { initI18n } from '@/i18n';
import { lightTheme } from '@/theme/theme';

import type { FantasyContest } from '../data/contests';
import { FantasyContestRow } from './FantasyContestRow';

/**
 * A contest that can be joined, with a limit of three entries; each case overrides only what it is
 * about.
 */
const CONTEST: FantasyContest = {
  contestNo: '7',
  title: 'Mega',
  size: 'mega',
  entryFeeMinor: 4900,
  capacity: 100,
  spotsLeft: 40,
  maxEntriesPerUser: 3,
  max: { prizePoolMinor: 416500, firstPrizeMinor: 100000, winnerCount: 40 },
};
const onOpen = jest.fn();
const onJoin = jest.fn();

beforeAll(() => initI18n());

const draw = (contest: Partial<FantasyContest>, joined = 0, joinable = true) =>
  render(
    <ThemeProvider theme={lightTheme}>
      <FantasyContestRow contest={{ ...CONTEST, ...contest }} {...{ joined, joinable, onOpen, onJoin }} />
    </ThemeProvider>,
  );
/**
 * Finds the fee only as a button. When joining isn't possible the same amount is plain text, so
 * this gives null.
 */
const fee = () => screen.queryByRole('button', { name: 'Join ₹49.00' });

// The text "Joined" must match in full, so "2/3 Joined" doesn't count: only the case with all 3
// entries used shows it, in place of the fee.
test.each([
  ['nothing joined', {}, 0, true, 'Entry fee', true],
  ["places of one's own left", {}, 2, true, '2/3 Joined', true],
  ['as often as allowed', {}, 3, true, 'Entry fee', false],
  ['no limit', { maxEntriesPerUser: null }, 9, true, 'Entry fee', true],
  ["full, with places of one's own left", {}, 1, false, '1/3 Joined', false],
])('%s', (_case, contest, joined, joinable, caption, canPay) => {
  draw(contest, joined, joinable);
  screen.getByText(caption);
  expect(fee() !== null).toBe(canPay);
  expect(screen.queryByText('Joined') !== null).toBe(joined === 3);
});

test('the fee joins without opening the contest, until the contest closes', () => {
  draw({ lineupLockAt: new Date(Date.now() + 2000).toISOString() });
  fireEvent.press(fee()!);
  expect(onJoin).toHaveBeenCalledTimes(1);
  expect(onOpen).not.toHaveBeenCalled();
  // Moves past the lock time set 2000 ms ahead. This needs Jest's fake timers, and act lets the
  // redraw finish before the fee is looked up again.
  act(() => jest.advanceTimersByTime(2100));
  expect(fee()).toBeNull();
  screen.getByText('₹49.00');
});
