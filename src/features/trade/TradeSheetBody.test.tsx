import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import type { FakeAnswer } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';

import { aRetailBook } from '../../../sandbox/samples/markets';
import { anOrder, aPosition } from '../../../sandbox/samples/trading';
import { open, orders, placed, server, settle, sheet, tick, withSheet } from './tradeSheet.fixture';
import { TradeSheetBody } from './TradeSheetBody';

// The frame and the kit's own input need a sheet around them.
jest.mock('@/ui/sheets/SheetFrame', () => ({
  // Hands the children through, so the fields and buttons are drawn without a sheet that would
  // have to be open around them.
  SheetFrame: ({ children }: { children: ReactNode }) => children,
}));
jest.mock('@/ui/inputs/SheetTextInput', () => jest.requireActual('@/ui/inputs/SheetTextInput.web'));

withSheet(<TradeSheetBody />);

/**
 * Throws when no field or more than one has the label, so each lookup is a check too. With the
 * stop loss on, two buttons are named "Increase price", which is why that test asks for all of
 * them.
 */
const field = (name: string) => screen.getByLabelText(name);
const button = (name: string) => screen.getByRole('button', { name });
const press = (name: string) => fireEvent.press(button(name));
/**
 * The text in the field, not the number of the order: an emptied field gives '' here although the
 * sheet can still know a number.
 */
const shownAs = (name: string) => field(name).props.value as string;

test.each(['Shares', 'Limit price'])('while "%s" is empty nothing can be ordered', async (name) => {
  await open({ initialLimitPrice: 6 });
  await settle();
  fireEvent(field(name), 'focus');
  fireEvent.changeText(field(name), '');
  expect(screen.getAllByText('₹0')).toHaveLength(2); // what it costs, and what it may win
  expect(button('Trade')).toBeDisabled();

  // The first half of a double tap takes the focus from the field, which puts its number back.
  fireEvent(field(name), 'blur');
  // Leaving the field has just brought the order back to 10 × 6 = ₹60. Presses right then and 200
  // ms later must send nothing, since the user last saw ₹0; only the press after the longer wait
  // orders.
  press('Trade');
  await settle(200);
  press('Trade');
  await settle();
  expect(orders()).toEqual([]);
  screen.getByText('₹60');
  press('Trade');
  await settle();
  expect(orders()).toMatchObject([{ body: { shares: 10, limitPrice: '6.00' } }]);
});

// An emptied number of shares counts from nothing: the sheet opens with 1, yet "+10" gives 10 and
// not 11, and "-10" stops at 1. An emptied price still steps from the last one, 6 to 6.01.
test.each([
  ['+10', 'Shares', '10'],
  ['-10', 'Shares', '1'],
  ['Increase price', 'Limit price', '6.01'],
])('after "%s" an emptied field shows what is ordered', async (step, name, shown) => {
  await open({ initialLimitPrice: 6, initialQty: name === 'Shares' ? 1 : 10 });
  fireEvent.changeText(field(name), '');
  press(step);
  expect(shownAs(name)).toBe(shown);
  await settle();
  press('Trade');
  await settle();
  const { shares, limitPrice } = orders()[0]!.body;
  // Compared as numbers, because the price is sent as a string and the shares are not.
  expect(Number(name === 'Shares' ? shares : limitPrice)).toBe(Number(shown));
});

test('after a change of side an emptied field shows what is ordered', async () => {
  await open({ initialLimitPrice: 5 }); // as much as the other side costs
  for (const name of ['Shares', 'Limit price']) {
    fireEvent.changeText(field(name), '');
    // The last radio that is not checked is the other side, as the header draws the sides after
    // its two toggles. The second round therefore switches back to the first side.
    fireEvent.press(screen.getAllByRole('radio', { checked: false }).at(-1)!);
    expect([shownAs('Shares'), shownAs('Limit price')]).toEqual(['10', '5.0']);
    expect(sheet.sized).toBe(true);
  }
});

test('a press that was aimed at what lay there before "Trade" came orders nothing, and the next one does', async () => {
  await open();
  await open(); // with all answers there, and drawn 300 ms ago
  // The first press comes 120 ms after the second opening and the next one 100 ms later, so the
  // two enclose the moment from which a press counts.
  await settle(120);
  press('Trade');
  await settle(100);
  expect(orders()).toEqual([]);
  press('Trade');
  await settle();
  expect(orders()).toHaveLength(1);
});

test('the second tap of a double tap repeats no order that was refused at once', async () => {
  await open();
  await settle();
  // The refusal arrives before the second tap, so the button is no longer held by an order on its
  // way. Only the time since the first tap can stop the repeat.
  server.answer = { status: 409, body: { message: 'POSITION_LIMIT: full' } };
  press('Trade');
  await settle(100);
  press('Trade');
  await settle();
  expect(orders()).toHaveLength(1);
  server.answer = placed();
  press('Trade');
  await settle();
  expect(orders()).toHaveLength(2);
});

test('an order that has just taken the last money does not lack it', async () => {
  await open();
  await settle();
  // A promise that never settles keeps the order on its way to the end of the test, while the
  // context already reports empty wallets.
  server.answer = new Promise(() => {});
  press('Trade');
  server.context = { ...server.context, wallets: [] };
  await settle();
  expect(screen.queryByText(/^Add funds/)).toBeNull();
});

test('the estimate of a market buy names the shares that stand in the book, and the order all', async () => {
  const book = aRetailBook();
  const ask = (price: string, qty: number) => ({ price, qty, kind: 'ask' as const, route: 'mint' as const });
  // The book holds 20 + 100 = 120 shares, which is what the estimate names. The order asks for
  // what ₹900 buys at the dearest of these prices, 900 / 5.00 = 180.
  book.display!.yes.asks = [ask('4.80', 20), ask('5.00', 100)];
  server.context = { ...server.context, retailBook: book };
  await open();
  act(() => sheet.setOrderKind('market'));
  fireEvent.changeText(field('Amount to spend'), '900');
  screen.getByText('120 shares at ₹5.0 (best available price)');
  await settle();
  press('Trade');
  await settle();
  expect(orders()).toMatchObject([{ body: { shares: 180, limitPrice: '5.00' } }]);
});

test.each<[string, Parameters<typeof anOrder>[0][], number]>([
  ['somebody else bids more', [{ outcomeId: '101-yes', tradeType: 1, limitPrice: '6.00' }], 6.15],
  ['the own bid is the best', [{ outcomeId: '101-yes', tradeType: 1, limitPrice: '6.15' }], 6.16],
  ['the own sale of the other side is', [{ outcomeId: '101-no', tradeType: 2, limitPrice: '3.85' }], 6.16],
  ['the own bid has been cancelled', [{ outcomeId: '101-yes', limitPrice: '6.15', status: 4 }], 6.15],
])('a sale is proposed at a price that the exchange takes: %s', async (_case, own, price) => {
  const book = aRetailBook();
  const [best] = book.display!.yes.bids;
  // The lower second bid makes the cases distinct: 6.16 shows that the proposal goes above the own
  // bid and not down to the next one.
  book.display!.yes.bids = [best!, { ...best!, price: '6.10' }];
  server.context = {
    ...server.context,
    retailBook: book,
    positions: [aPosition({ netShares: '35', outcomeId: '101-yes' })],
    openOrders: own.map((fields) => anOrder({ status: 1, remainingShares: 100, ...fields })),
  };
  await open({ intent: 'sell' });
  expect(sheet.limitPrice).toBe(price);
});

test('an order on its way is the one that stands there, and nothing changes it', async () => {
  let reply: (answer: FakeAnswer) => void = () => {};
  // The function given to a promise runs at once, so reply is the real resolver before the sheet
  // opens, and the test decides when the answer comes.
  server.answer = new Promise<FakeAnswer>((resolve) => (reply = resolve));
  await open({ initialLimitPrice: 6 });
  press('Stop Loss');
  fireEvent.press(screen.getByRole('switch', { name: 'Stop Loss' }));
  await settle();
  // Radios are read by label, and the label of a side contains its price, so a changed side or
  // price shows up in the comparison as well.
  const shown = () => [
    ...['Shares', 'Limit price', 'Price ₹', 'Quantity'].map(shownAs),
    ...screen.getAllByRole('radio', { checked: true }).map((radio) => radio.props['aria-label'] as string),
  ];
  // Tried twice: while the order is on its way nothing may move, and after the refusal the same
  // steps must work. Then 100 shares and "+10" make 110, and the last unchecked radio makes the
  // side "no".
  const changeAll = () => {
    fireEvent.changeText(field('Quantity'), '7');
    fireEvent.changeText(field('Price ₹'), '3.50');
    fireEvent.changeText(field('Limit price'), '5.00');
    fireEvent.changeText(field('Shares'), '100');
    press('+10');
    screen.getAllByRole('button', { name: 'Increase price' }).forEach((plus) => fireEvent.press(plus));
    fireEvent.press(screen.getAllByRole('radio', { checked: false }).at(-1)!);
  };
  const before = shown();
  press('Trade');
  await settle(50);
  changeAll();
  fireEvent.press(screen.getByRole('switch', { name: 'Stop Loss' }));
  fireEvent.press(screen.getByRole('radio', { name: 'Sell' }));
  expect(shown()).toEqual(before);
  await settle();
  expect(orders()).toMatchObject([
    { body: { shares: 10, limitPrice: '6.00', automations: { stopLoss: { price: '5.90', shares: 10 } } } },
  ]);

  reply({ status: 409, body: { message: 'POSITION_LIMIT: full' } });
  await settle();
  expect(shown()).toEqual(before);
  changeAll();
  expect([shownAs('Shares'), sheet.side]).toEqual(['110', 'no']);
});

describe('nobody orders at a price that he could not read', () => {
  /** What others ask and bid for a YES share. */
  async function quote(ask: string, bid: string) {
    const level = { qty: 500, kind: 'ask' as const, route: 'mint' as const };
    const retailBook = aRetailBook();
    Object.assign(retailBook.display!.yes, {
      asks: [{ ...level, price: ask }],
      bids: [{ ...level, price: bid }],
    });
    const positions = [aPosition({ netShares: '35', outcomeId: '101-yes' })];
    server.context = { ...server.context, retailBook, positions };
    // Marks the loaded context as out of date, so that an open sheet asks again and gets the new
    // book. Without it the sheet would keep the earlier prices.
    store.dispatch(userApi.util.invalidateTags(['PlaceOrderContext']));
    await settle(50);
  }
  const atMarket = (intent: 'buy' | 'sell') => () => {
    act(() => sheet.setIntent(intent));
    act(() => sheet.setOrderKind('market'));
    if (intent === 'buy') fireEvent.changeText(field('Amount to spend'), '60');
  };
  // Does nothing, so the limit stays the one proposed by the sheet, which follows the market.
  const asLimit = () => {};
  // Focus alone makes the limit the user's own, with no digit typed: after a tick to 9.40 the
  // order still goes out at 6.20.
  const asOwnLimit = () => fireEvent(field('Limit price'), 'focus');
  const confirm = () => fireEvent.press(screen.getByRole('button', { name: /^(Trade|Sell MI)$/ }));
  const sentPrices = () => orders().map(({ body }) => body.limitPrice);

  // The border lies 5% to the user's disadvantage. A buy seen at 6.00 may go out at 6.30 but not
  // at 6.31, and a sale seen at 5.00 at 4.75 but not at 4.74. A move in the user's favour is sent
  // at once, however large here.
  test.each<[string, () => void, () => unknown, string, 'at once' | 'at the next press']>([
    ['a buy that is dearer', atMarket('buy'), () => quote('6.31', '5.00'), '6.31', 'at the next press'],
    ['a buy that is a little dearer', atMarket('buy'), () => quote('6.30', '5.00'), '6.30', 'at once'],
    ['a buy that is cheaper', atMarket('buy'), () => quote('3.00', '2.00'), '3.00', 'at once'],
    ['a sale that brings less', atMarket('sell'), () => quote('6.00', '4.74'), '4.74', 'at the next press'],
    ['a sale that brings little less', atMarket('sell'), () => quote('6.00', '4.75'), '4.75', 'at once'],
    ['a sale that brings more', atMarket('sell'), () => quote('9.00', '8.00'), '8.00', 'at once'],
    ['a limit that follows the market', asLimit, () => tick('9.40'), '9.40', 'at the next press'],
    ['a limit of his own', asOwnLimit, () => tick('9.40'), '6.20', 'at once'],
  ])('%s', async (_case, choose, move, price, sent) => {
    await quote('6.00', '5.00');
    await open();
    choose();
    await settle(1000);
    await move();
    await settle(250);
    confirm();
    await settle(100);
    if (sent === 'at the next press') {
      expect(orders()).toEqual([]);
      screen.getByText('The price has changed. Tap again to order at the new price.');
      // Presses in quick succession don't count as consent, even after the notice has appeared.
      // Only the press after the longer pause that follows sends the order.
      for (const _tap of ['of two', 'of three']) {
        confirm(); // without having read it
        await settle(350);
      }
      expect(orders()).toEqual([]);
      await settle();
      confirm();
      await settle();
    }
    expect(sentPrices()).toEqual([price]);
  });

  test('is told once of a price that comes and goes', async () => {
    await quote('0.10', '0.05');
    await open();
    atMarket('buy')();
    // A rise from 0.10 to 0.11 is 10%, so the first press only brings the notice. When the price
    // falls back and rises to 0.11 again, the user knows it already and the press orders.
    for (const news of ['told', 'known']) {
      await settle(1000);
      await quote('0.11', '0.05');
      confirm();
      await settle();
      expect(sentPrices()).toEqual(news === 'told' ? [] : ['0.11']);
      await quote('0.10', '0.05');
    }
  });
});
