/*
 * Renders pieces of the game table inside the theme and safe-area providers and checks the English
 * words and amounts that a user reads. `getByText` throws unless exactly one element matches, so a
 * bare call is an assertion in itself. The clock is tested as a plain function, without rendering.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, type ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { initI18n } from '@/i18n';
import { lightTheme } from '@/theme/theme';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';

import { CustomStakeSheet } from './CustomStakeSheet';
import { RoundResultModal } from './RoundResultModal';
import { splitClock } from './TablePlayfield';
import { TableStakeMath } from './TableStakeMath';
import { YourBets } from './YourBets';

/**
 * Given as initial metrics, these let the provider draw its children at once, without waiting for
 * a native measurement.
 */
const metrics = {
  frame: { x: 0, y: 0, width: 393, height: 852 },
  insets: { top: 0, right: 0, bottom: 24, left: 0 },
};
const draw = (children: ReactNode) =>
  render(
    <ThemeProvider theme={lightTheme}>
      <SafeAreaProvider initialMetrics={metrics}>{children}</SafeAreaProvider>
    </ThemeProvider>,
  );

// The expected texts are English, so the language must be set before the first render.
beforeAll(() => initI18n('en'));

// Minutes are padded to two digits, a label with hours stays as it is, and an empty one stays
// empty. Where the label is split is left open, as only the joined halves are compared.
test.each([
  ['0:07', '00:07'],
  ['1:00:05', '1:00:05'],
  ['', ''],
])('the clock "%s" is shown as "%s"', (label, shown) => {
  const { head, tail } = splitClock(label);
  expect(head + tail).toBe(shown);
});

test("of a question's two sides only the better one counts for what can come back", () => {
  draw(
    <YourBets
      roundNo="5"
      costs={{ 'coin_toss:yes': 46.8, 'coin_toss:no': 9.9, 'coin:yes': 20 }}
      bets={{
        '5:coin_toss:yes': { side: 'yes', shares: 9, cost: 46.8, payout: 90 },
        '5:coin_toss:no': { side: 'no', shares: 1, cost: 9.9, payout: 10 },
        '4:coin:yes': { side: 'yes', shares: 5, cost: 20, payout: 50 }, // of another round
      }}
      rowTitle={(slug) => slug}
      sideLabel={(side) => side}
    />,
  );
  // The costs add up to 46.80 + 9.90 + 20 = 76.70. Of the two coin toss sides only one can win, so
  // 90 may come back and not 100.
  screen.getByText('₹76.70 traded • up to ₹90 back');
  screen.getByText('Win ₹90');
  screen.getByText('Win ₹10');
  // The row of 'coin:yes': its only ledger entry belongs to round 4, so its payout is unknown in
  // round 5.
  screen.getByText('In play');
});

// The headline depends on what came back against the stake: as much as was staked still counts as
// won, while 10 out of 56.70 is told as a loss of 46.70.
test.each([
  [{ won: 90, staked: 46.8, pending: true }, 'You won ₹90!', /^Adding to your wallet/],
  [{ won: 46.8, staked: 46.8, pending: false }, 'You won ₹46.80!', /^Added to your wallet/],
  [{ won: 10, staked: 56.7, pending: false }, 'You got back ₹10', /you are ₹46.70 down/],
  [{ won: 0, staked: 46.8, pending: false }, 'You lost ₹46.80', /^Better luck/],
])('a round with %j is told as "%s"', (money, headline, body) => {
  draw(
    <RoundResultModal
      result={{ roundNo: '5', ...money }}
      overline="Coin Toss"
      value="HEADS"
      onClose={() => {}}
    />,
  );
  screen.getByText(headline);
  screen.getByText(body);
});

test('the worked example follows the stake, and is left out where it buys no share', () => {
  const math = (stake: number) => <TableStakeMath stake={stake} examplePrice={5.2} exampleTrade="Heads" />;
  draw(math(100));
  // 19 shares cost 19 × 5.20 = 98.80, which leaves 1.20 of the stake; they pay 190 if they win, a
  // profit of 91.20.
  screen.getByText('₹100 ÷ ₹5.20 = 19.23 → 19 shares');
  screen.getByText('₹100 − ₹98.80 = ₹1.20');
  screen.getByText('19 × ₹10 = ₹190 (profit ₹91.20)');
  screen.unmount();
  // ₹5 is less than one share at ₹5.20, so the example goes and the general formula stays.
  draw(math(5));
  expect(screen.queryByText(/^Example/)).toBeNull();
  screen.getByText('₹10 ÷ share price');
});

test('a custom amount is saved only within its bounds and the balance', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {}); // the kit misses the phone's own views
  const sheet = createRef<SheetHandle>();
  const onSave = jest.fn();
  draw(
    <BottomSheetModalProvider>
      <CustomStakeSheet ref={sheet} balanceMinor={3000} onSave={onSave} />
    </BottomSheetModalProvider>,
  );
  act(() => sheet.current?.present());
  const field = await screen.findByPlaceholderText('5');
  act(() => jest.advanceTimersByTime(400)); // the sheet slides in
  const save = (typed: string) => {
    fireEvent.changeText(field, typed);
    fireEvent.press(screen.getByText('Save'));
  };
  // 31 comes last because its message is checked below: it is refused for the balance, 3000 minor
  // units or ₹30.
  for (const typed of ['', '4', '2001', '31']) save(typed);
  expect(onSave).not.toHaveBeenCalled();
  screen.getByText('That is more than your balance');
  // The sign, the blank and the leading zeros are dropped, and an amount equal to the whole
  // balance is accepted.
  save('₹ 0030');
  expect(onSave).toHaveBeenCalledWith(30);
});
