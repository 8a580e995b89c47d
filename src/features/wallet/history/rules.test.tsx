import { render, screen } from '@testing-library/react-native';

import { coerceReferrals } from '@/api/referrals';
import { StoreProviders } from '@/core/store/StoreProviders';
import { changeAppLocale, i18n, initI18n } from '@/i18n';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import { aDashboard, anActivityItem } from '../../../../sandbox/samples/money';
import { activityTransactions, mapActivityItemToTransaction } from '../activity/activityTransactions';
import { computePortfolioValue, computeTradingTotal } from './accountValue';
import { formatActivityAmount } from './activityAmount';
import { activityHref } from './activityHref';
import { type BonusFilter, bonusItems, isBonusLine, passesBonusFilter } from './bonusItems';
import { ReferralRow } from './ReferralRow';
import { formatRequestTime, requestTimeMs } from './requestTime';

jest.mock('expo-font', () => ({ useFonts: () => [true, null] }));
beforeAll(() => initI18n('en'));

test.each([
  [1234.5, '+₹1,234.5'],
  [-45.5, '−₹45.5'],
  [99_999.99, '+₹99,999.99'],
  [-150_000, '−₹150k'],
  [1_500_000, '+₹15L'],
  [Number.NaN, '—'],
])('%s rupees in the history', (amount, text) => {
  expect(formatActivityAmount(amount)).toBe(text);
});

test('money that had left before has no sign, in any language', async () => {
  for (const language of ['hi', 'gu', 'en']) {
    await changeAppLocale(language);
    const tags = [
      i18n.t('activity.heldFundsMatched'),
      i18n.t('activity.heldFundsMatchedWith', { price: '3.5' }),
    ];
    expect(tags.map((tag) => formatActivityAmount(-13, tag))).toEqual(['₹13', '₹13']);
  }
  expect(formatActivityAmount(-13, 'Purchase')).toBe('−₹13');
});

const ref = { marketNo: '101', orderId: 'o-1' };
test.each<[string, Parameters<typeof anActivityItem>[0], string | null]>([
  ['winnings lead to the market, also with an order', { category: 'settlement', ref }, '/market/101'],
  [
    'a sale leads to its order',
    { category: 'trade', label: 'Sold', ref },
    '/order/o-1?marketNo=101&marketWhenInactive=1',
  ],
  ['a refund leads to the market', { category: 'order_refund', ref: { marketNo: '101' } }, '/market/101'],
  [
    'a bet leads to its table',
    { category: 'order_refund', ref: { marketNo: '101' }, meta: { eventMetadata: { game: 'coin_toss' } } },
    '/casino/coin-toss',
  ],
  ['a commission leads nowhere', { category: 'copy', ref }, null],
  ['nor does a deposit', {}, null],
])('%s', (_case, fields, href) => {
  expect(activityHref(mapActivityItemToTransaction(anActivityItem(fields)))).toBe(href);
});

test('a time that the engine can’t read is repaired, to be shown and to sort by', () => {
  const written = '2026-01-05 10:00:00.123456+00';
  const repaired = Date.parse('2026-01-05T10:00:00.123Z');
  const parse = Date.parse.bind(Date);
  // As the phone's engine does, which takes nothing but the standard's own form.
  const strict = jest
    .spyOn(Date, 'parse')
    .mockImplementation((text) => (/T.*\.\d{3}(Z|[+-]\d\d:\d\d)$/.test(text) ? parse(text) : Number.NaN));
  expect(requestTimeMs(written)).toBe(repaired);
  expect(formatRequestTime(written)).toMatch(/^05 Jan/);
  expect(formatRequestTime(' 5th of May, 10:00.25+00 ')).toBe('5th of May, 10:00');
  const { referrals } = coerceReferrals({
    data: { referrals: [{ username: 'old', createdAt: '2026-01-04T10:00:00.000Z' }, { createdAt: written }] },
  });
  expect(bonusItems(referrals, []).map(({ timeMs }) => timeMs)).toEqual([repaired, repaired - 86_400_123]);
  strict.mockRestore();
});

test('friends and the user’s own bonus are one list, newest first', () => {
  const createdAt = '2028-01-07T14:30:00.000Z';
  const { referrals } = coerceReferrals({
    data: {
      referrals: ['skipped', 'pending', 'failed', 'credited'].map((status) => ({
        username: status,
        status,
        createdAt: status === 'credited' ? 'soon' : createdAt,
      })),
    },
  });
  const lines = activityTransactions(
    [{ role: 'referee' }, { role: 'referrer' }].map((meta) =>
      anActivityItem({ category: 'referral', createdAt, meta, ref: { ledgerId: meta.role } }),
    ),
  );
  const items = bonusItems(referrals, lines.filter(isBonusLine));
  const shown = (filter: BonusFilter) =>
    items
      .filter((item) => passesBonusFilter(item, filter))
      .map(({ referral, txn }) => referral?.username ?? txn?.ledgerId);
  expect(shown('all')).toEqual(['skipped', 'pending', 'failed', 'referee', 'credited']);
  expect(shown('credited')).toEqual(['referee', 'credited']);
  expect(shown('pending')).toEqual(['pending']);
  expect(shown('failed')).toEqual(['skipped', 'failed']);
});

test.each([
  ['credited', '+₹50.5'],
  ['pending', '₹50.5'],
  ['failed', '₹50.5'],
  ['skipped', '₹50.5'],
])('a bonus that is %s reads %s', (status, amount) => {
  const { referrals } = coerceReferrals({ data: { referrals: [{ status, amountMinor: 5050 }] } });
  render(
    <StoreProviders>
      <VelunThemeProvider>
        <ReferralRow item={referrals[0]!} />
      </VelunThemeProvider>
    </StoreProviders>,
  );
  expect(screen.getByText(amount)).toBeOnTheScreen();
});

test('open positions count in the total return as they stand now', () => {
  const { earnings } = aDashboard({
    earnings: { tradingPnl: { total: '500', markets: { unrealized: '200' } } },
  } as Parameters<typeof aDashboard>[0]);
  expect(computeTradingTotal(earnings!, 350)).toBe(650);
  expect(computePortfolioValue(1000, 200.267, 34.3)).toBe(1234.57);
});
