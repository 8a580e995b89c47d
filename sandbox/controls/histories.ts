/*
 * Gives accounts a past on demand: orders, finished positions and ledger lines, made by the
 * helpers imported here. Orders and ledger lines need an account found by phone, while positions
 * pass the phone on to openVeteran. Another route lists example markets as paths.
 */
import { accountOf, type Controls } from '../control';
import { book, type Entry } from '../histories/ledger';
import { placeManyOrders } from '../histories/orders';
import { openVeteran } from '../histories/positions';
import { notFound } from '../refusal';

/** What users have behind them. The regular user has some of everything. */
export const controls: Controls = {
  help: {
    'GET examples': 'addresses of markets to try a screen with',
    'POST orders': '{ phone, marketNo? } gives the user an order of every kind on one market',
    'POST positions': '{ phone, count } opens a new user with so many positions that are over',
    'POST ledger':
      '{ phone, amount, category?, txType?, label?, meta?, purse? } moves money, in paise, with a line in the history',
  },
  area(app, { world }) {
    app.get('/examples', () =>
      Object.fromEntries(
        Object.entries(world.examples).map(([name, { marketNo }]) => [name, `/market/${marketNo}`]),
      ),
    );
    app.post<{ Body: { phone: string; marketNo?: string } }>('/orders', ({ body: { phone, marketNo } }) => {
      const account = accountOf(world, phone);
      // Both bounds on chance are exclusive: 0.4 with a pace of 2 is quiet, while 0.55, or a pace
      // of 5, is not.
      const isQuiet = ({ chance, pace }: { chance: number; pace: number }) =>
        chance > 0.3 && chance < 0.55 && pace < 5;
      // A market that is named is used whatever its chance or pace. The search for a quiet one
      // runs only without a number, and may find none.
      const market = marketNo ? world.market(marketNo) : [...world.openMarkets()].find(isQuiet);
      if (!market) throw notFound('Market');
      placeManyOrders(world, account, market);
      return { marketNo: market.marketNo };
    });
    // The schema holds a given count to whole numbers from 1 to 2000 before openVeteran runs.
    app.post<{ Body: { phone: string; count: number } }>(
      '/positions',
      {
        schema: {
          body: { type: 'object', properties: { count: { type: 'integer', minimum: 1, maximum: 2000 } } },
        },
      },
      ({ body: { phone, count } }) => ({ userNo: openVeteran(world, phone, count).userNo }),
    );
    app.post<{ Body: { phone: string; amount: number } & Partial<Entry> }>('/ledger', ({ body }) => {
      const { phone, ...entry } = body;
      const account = accountOf(world, phone);
      // The entry is spread last, so whatever the body gives replaces these defaults, and the
      // amount comes from there too.
      book(world, account, {
        category: 'wallet_adjustment',
        txType: 'ADJUSTMENT',
        label: 'Adjustment',
        ...entry,
      });
      return { available: account.available };
    });
  },
};
