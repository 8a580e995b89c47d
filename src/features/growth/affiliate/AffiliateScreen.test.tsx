/*
 * Runs the affiliate screen inside the app's providers and router against a fake server, to prove
 * that changed earnings replace old ones. One variable holds the sum, and the account, the day
 * list and the single day are all answered from it. A test changes it midway, comes back to the
 * screen or the app, and looks for the new figure everywhere.
 */
import { router, Stack } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import type { ReactNode } from 'react';

import { serve, tokens } from '@/auth/fakeServer.fixture';
import { setTokens } from '@/auth/tokenStore';
import { setAppState } from '@/realtime/phone.fixture';
import { Providers } from '@/shell/Providers';

import { anAffiliate } from '../../../../sandbox/samples/people';
import { AffiliateScreen } from './AffiliateScreen';

// Only children are drawn, so sheet headers, and with them the day's total, are absent from these
// tests.
jest.mock('@/ui/sheets/VelunBottomSheetModal', () => ({
  VelunBottomSheetModal: ({ children }: { children: ReactNode }) => children, // all sheets stand open
}));

/**
 * Three rounds of 100 ms, 300 ms of fake time in all, let a request that starts only after another
 * one's answer finish too.
 */
const settle = async () => {
  for (const _turn of [1, 2, 3]) await act(() => jest.advanceTimersByTimeAsync(100));
};
const press = async (name: string) => {
  // With all sheets open a button can appear twice under one name, in the table and in the full
  // list; the first match is pressed.
  fireEvent.press(screen.getAllByRole('button', { name })[0]!);
  await settle();
};

const DAY = '2027-01-02';
/**
 * In minor units: 47_850 reads as ₹478.5 and 48_591 as ₹485.91.
 */
let earnedMinor: number;

beforeEach(async () => {
  earnedMinor = 47_850;
  // A function, so that the sum is read at each request and not fixed during setup.
  const markets = () => [{ marketTitle: 'Will it rain?', amountMinor: earnedMinor, referredUsers: 1 }];
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/me/affiliate': () => ({ body: { data: anAffiliate({ earnedMinor, canChangeCode: false }) } }),
    'GET /v1/me/affiliate/referrals': { body: { data: [], page: { offset: 0, limit: 50 }, total: 0 } },
    'GET /v1/me/affiliate/earnings/days': () => ({
      body: { data: [{ date: DAY, amountMinor: earnedMinor }], page: { offset: 0, limit: 50 }, total: 1 },
    }),
    [`GET /v1/me/affiliate/earnings/days/${DAY}`]: () => ({
      body: { data: { date: DAY, markets: markets() } },
    }),
  });
  await setTokens(tokens('a', 900_000));
  const AppLayout = () => (
    <Providers>
      <Stack />
    </Providers>
  );
  renderRouter({ _layout: AppLayout, index: () => <AffiliateScreen />, elsewhere: () => null });
  await settle();
});

test('who comes again finds the same sum in the list of days and in the day itself', async () => {
  await press('2 Jan 2027, +₹478.5');
  screen.getByText('Will it rain?');
  // Replacing the route takes the screen away, so the way back mounts it anew.
  act(() => router.replace('/elsewhere'));
  await settle();
  earnedMinor = 48_591;
  act(() => router.replace('/'));
  await settle();
  await press('2 Jan 2027, +₹485.91');
  screen.getByText('Will it rain?');
  // The old sum must be gone from the day's market as well as from the list.
  expect(screen.queryByText('+₹478.5')).toBeNull();
});

test('an open dashboard has the new sums after a pause', async () => {
  setAppState('background');
  earnedMinor = 48_591;
  setAppState('active');
  // Right after the return the old sum still stands; the new one needs the settling below.
  screen.getByText('₹478.5');
  await settle();
  screen.getByText('₹485.91');
});
