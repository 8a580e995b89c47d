import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { invalidateAfterUserEvent } from '@/api/invalidation';

import { details, open, server, settle, sheet, tick, withSheet } from './tradeSheet.fixture';
import { TradeSheetBody } from './TradeSheetBody';

// The frame and the kit's own input need a sheet around them.
jest.mock('@/ui/sheets/SheetFrame', () => ({
  SheetFrame: ({ children }: { children: ReactNode }) => children,
}));
jest.mock('@/ui/inputs/SheetTextInput', () => jest.requireActual('@/ui/inputs/SheetTextInput.web'));

withSheet(<TradeSheetBody />);

const field = (name: string) => screen.getByLabelText(name);
const shownIn = (name: string) => field(name).props.value as string;
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const contexts = () => server.requests.filter(({ route }) => route.includes('place-order-context'));
const hasMoney = (balanceMinor: number) => {
  server.context = { ...server.context, wallets: [{ walletType: 'deposited', balanceMinor }] };
};

test.each([
  ['Shares', 'limit', 3],
  ['Amount to spend', 'market', 0], // a share costs more
] as const)('"3.99" in "%s" is no 399', async (name, kind, qty) => {
  await open({ initialLimitPrice: 6 });
  act(() => sheet.setOrderKind(kind));
  fireEvent(field(name), 'focus');
  // Each text stands for one more keystroke. The decimals are turned away while the point stays,
  // so the field never joins the digits into 399; leaving it then drops the point.
  for (const text of ['3', '3.', '3.9', '3.99']) fireEvent.changeText(field(name), text);
  expect(shownIn(name)).toBe('3.');
  expect(sheet.qty).toBe(qty);
  fireEvent(field(name), 'blur');
  expect(shownIn(name)).toBe('3');
  expect(sheet.qty).toBe(qty);
});

test('what is at risk goes with the total', async () => {
  await open({ initialLimitPrice: 6 });
  // Ten shares at ₹6 make ₹60; an emptied price counts as 0 and takes the total with it.
  screen.getByText('Limit buy order · GTC. ₹60.00 at risk.');
  fireEvent.changeText(field('Limit price'), '');
  screen.getByText('Limit buy order · GTC. ₹0.00 at risk.');
});

test('"Max" never costs more than there was, however the price moves, until the number is changed', async () => {
  hasMoney(6200);
  await open();
  press('Max');
  press('Book Profit');
  fireEvent(screen.getByRole('switch'), 'valueChange', true);
  const shares = () => [shownIn('Shares'), shownIn('Quantity')];
  expect(shares()).toEqual(['10', '10']);
  // ₹62 pays for 9 shares at ₹6.30, since 10 would cost ₹63. The leg's quantity follows.
  tick('6.30');
  expect(shares()).toEqual(['9', '9']);
  expect(sheet.enough).toBe(true);
  // At ₹3 the same ₹62 would pay for 20 shares, and the deposit for more still, yet the number
  // doesn't grow back.
  tick('3');
  hasMoney(100_000);
  act(() => invalidateAfterUserEvent('DEPOSIT_CONFIRMED'));
  await settle();
  expect(shares()).toEqual(['9', '9']);

  // A change by hand ends the hold: 9 and 10 make 19, and the new price leaves that alone.
  press('+10');
  fireEvent.changeText(field('Limit price'), '9');
  expect(shares()).toEqual(['19', '10']);
});

test('money that arrives counts at once in an open sheet, which keeps what was entered', async () => {
  hasMoney(1000);
  await open();
  fireEvent.changeText(field('Shares'), '12');
  fireEvent.changeText(field('Limit price'), '5.5');
  // 12 shares at ₹5.50 cost ₹66, more than the ₹10 in the wallet.
  screen.getByText(/^Add funds/);
  hasMoney(50_000);
  act(() => invalidateAfterUserEvent('DEPOSIT_CONFIRMED'));
  await settle();
  expect(screen.queryByText(/^Add funds/)).toBeNull();
  expect([shownIn('Shares'), shownIn('Limit price')]).toEqual(['12', '5.5']);
  // One request for the opening and one for the deposit.
  expect(contexts()).toHaveLength(2);
});

test('a market that is called off is told as one that is suspended', async () => {
  await open();
  await settle();
  // Counted after the sheet has settled, so that the one further request is due to the tick.
  const before = details().length;
  tick('6.20', 'voided');
  screen.getByText('This market is not open for trading.');
  expect(screen.getByRole('button', { name: 'Trade' })).toBeDisabled();
  await settle();
  expect(details()).toHaveLength(before + 1);
});
