/*
 * Pins down how rupee amounts are rounded, written, read and limited, and which outcome an order
 * names. Tables of examples fix the exact texts, including the dash for unknown figures. Random
 * values then compare the hand-written grouping with the locale formatter and check that prices,
 * complements and outcome ids keep their rules over a whole range. Many functions look alike but
 * differ in rounding, signs or zeros, so an expected text for one can't be carried over to
 * another.
 */
import fc from 'fast-check';

import {
  apiPriceToDisplay,
  complementSharePrice,
  contextBonusAllowed,
  displayPriceToApiLimit,
  formatApiPriceForDisplay,
  formatInrAmount,
  formatInrAmountOrDash,
  formatInrBrief,
  formatInrPrice,
  formatInrVolume,
  formatMarketVolumeLabel,
  formatMatchRupee,
  formatMinorToRupees,
  formatOrderStatusRupees,
  formatPnlRupee,
  formatReturnPct,
  formatSharePrice,
  formatSignedCurrentValue,
  formatSignedRupee,
  formatWalletHeaderBalance,
  isMarketTradable,
  parseAmount,
  parseRupeeString,
  resolveOutcomeIdForSide,
  round2,
  rupeesToMinor,
  spendableBalanceMinor,
  usableBonusMinor,
} from './money';
import { outcomeKeySide } from './outcomes';

/** 0 to 10 rupees in whole paise. */
const aPrice = fc.integer({ min: 0, max: 1000 }).map((minor) => minor / 100);

test('halves go up, also below zero, and binary noise is not corrected', () => {
  // 1.005 × 100 is 100.49999999999999 in binary, so it gives 100 and not 101. -0.025 gives -2
  // because Math.round takes halves upwards. The last value guards against -0, which toEqual tells
  // apart from 0.
  expect([2.5, 0.015, -0.025, 1.005, -0.001].map(rupeesToMinor)).toEqual([250, 2, -2, 100, 0]);
  expect([1.005, -0.025, 5.555].map(round2)).toEqual([1, -0.02, 5.56]);
  expect(apiPriceToDisplay(12.346)).toBe(12.35);
});

// Unlike rupeesToMinor, this formatter does remove binary noise: 1.005 reads ₹1.01, as the locale
// formatter has it.
test('amounts read like the Indian locale, whatever the engine', () => {
  const locale = new Intl.NumberFormat('en-IN', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
  // Thousandths show the rounding, halves included.
  fc.assert(
    fc.property(fc.integer({ min: -1e14, max: 1e14 }), (thousandths) => {
      // Intl writes -0.004 as "-0.00", while formatInrAmount drops the sign once nothing is left
      // after rounding.
      const expected = locale.format(thousandths / 1000).replace('-0.00', '0.00');
      expect(formatInrAmount(thousandths / 1000)).toBe(`₹${expected}`);
    }),
    { numRuns: 2000 },
  );
  expect(formatInrAmount(-5)).toBe('₹-5.00');
  expect(formatInrAmount(1234567.891)).toBe('₹12,34,567.89');
  // From 1e12 on the paise rounding is skipped, since 15 digits no longer hold rupees and paise
  // with certainty.
  expect(formatInrAmount(1e15)).toBe('₹1,00,00,00,00,00,00,000.00');
});

// Each row calls its formatter inside a function, so that a row can join several results into one
// text. The signs differ on purpose in the expected texts: gains and losses in rupees carry the
// long minus "−", plain amounts and percentages the hyphen. A profit of 0.004 is under half a
// paisa and gets no sign from formatSignedCurrentValue, whereas formatSignedRupee looks at the raw
// number and still writes a minus for -0.001.
test.each([
  ['a figure that is none', () => formatInrAmount(Number.NaN), '—'],
  ['nothing, where 0 says nothing', () => formatInrAmountOrDash(0), '—'],
  ['a match with every digit', () => formatMatchRupee('1234567.891'), '₹12,34,567.891'],
  ['a match in short', () => ['6', '.5', ''].map(formatMatchRupee).join(), '₹6.00,₹0.50,—'],
  [
    'an order’s money in short',
    () => [10, 1234.5, 5.125].map(formatOrderStatusRupees).join(),
    '₹10,₹1234.5,₹5.13',
  ],
  ['paise with both decimals', () => formatMinorToRupees(12_345_678), '1,23,456.78'],
  ['paise with one', () => formatMinorToRupees(150), '1.5'],
  ['whole rupees that end in zeros', () => formatMinorToRupees(100_000), '1,000'],
  ['paise below zero', () => formatMinorToRupees(-5000), '-50'],
  ['whole rupees alone', () => formatInrBrief(123_456), '₹1,23,456'],
  ['whole rupees out of float noise', () => formatInrBrief(0.999), '₹1'],
  ['rupees with paise', () => formatInrBrief(50 - 46.8), '₹3.20'],
  ['a share price', () => formatInrPrice(6.4), '₹6.4'],
  ['no share price', () => formatInrPrice(Number.NaN), '—'],
  ['a gain', () => formatSignedCurrentValue(40, 2), '+₹40.00'],
  ['a loss', () => formatSignedCurrentValue(-40, -2), '−₹40.00'],
  ['less than half a paisa', () => formatSignedCurrentValue(-40, 0.004), '₹40.00'],
  ['a small loss with a blank', () => formatSignedRupee(-0.001).text, '−₹ 0.00'],
  ['no gain with a blank', () => formatSignedRupee(0).text, '+₹ 0.00'],
  ['half a paisa of gain', () => formatPnlRupee(0.005), '+₹0.01'],
  ['a loss in groups', () => formatPnlRupee(-1234.5), '−₹1,234.50'],
  ['no figure for a gain', () => formatPnlRupee(Number.NaN), '₹0.00'],
  ['percent up', () => formatReturnPct(12.5), '+12.5%'],
  ['percent down', () => formatReturnPct(-3), '-3.0%'],
  ['no return', () => formatReturnPct(0), '0%'],
  ['a price as text', () => formatApiPriceForDisplay('6.00'), '₹ 6.0'],
  ['a dash for a price', () => formatApiPriceForDisplay('—'), '—'],
])('%s', (_case, format, text) => {
  expect(format()).toBe(text);
});

// Rounding to two decimals comes first, then one closing zero goes: 4.999 becomes "5.00" and then
// "5.0".
test('share prices lose exactly one zero', () => {
  expect([5, 5.5, 5.25, 10, 0.1, 4.999].map(formatSharePrice)).toEqual([
    '5.0',
    '5.5',
    '5.25',
    '10.0',
    '0.1',
    '5.0',
  ]);
});

// The unit is chosen before rounding. 999,999 is below a million, so it stays in L and rounds to
// 10L; 99,999 likewise reads 100K and not 1L.
test.each([
  [12_345_678, '₹1.23Cr'],
  [2_500_000, '₹2.5M'],
  [836_000, '₹8.36L'],
  [100_000, '₹1L'],
  [999_999, '₹10L'],
  [99_999, '₹100K'],
  [1500, '₹1.5K'],
  [1000, '₹1K'],
  [999.5, '₹999.5'],
  ['1,23,456', '₹1.23L'],
  [0, '—'],
  ['0.00', '—'],
  ['', '—'],
  ['abc', '—'],
  [null, '—'],
])('a volume of %p shows as %s', (volume, text) => {
  expect(formatInrVolume(volume)).toBe(text);
});

// The header cuts instead of rounding: 999,999 is 999.999k and shows as 999k. 1.15 × 100 falls
// just short of 115, so 1.15Cr fails without the small addition in cutAt.
test.each([
  [-5, '0'],
  [9_999.5, '9,999.5'],
  [9_999.999, '9,999.99'],
  [10_050, '10k'],
  [12_345, '12.3k'],
  [999_999, '999k'],
  [1_234_567, '12.3L'],
  [11_500_000, '1.15Cr'],
  [1_000_000_000, '100Cr'],
])('the balance of %d in the header', (rupees, text) => {
  expect(formatWalletHeaderBalance(rupees)).toBe(text);
});

test('a volume label only where there is a volume', () => {
  expect([' ₹2L ', '—', ' ', '0', '₹0'].map(formatMarketVolumeLabel)).toEqual([
    '₹2L Vol',
    null,
    null,
    null,
    null,
  ]);
  // parseAmount reads a number at the start and ignores what follows, unlike parseRupeeString
  // further down, which needs the whole remaining text to be one number.
  expect(['1500.50 INR', '', 'x', null, Infinity].map(parseAmount)).toEqual([1500.5, 0, 0, 0, 0]);
});

test('the two sides of a price always add up to 10 rupees', () => {
  // Results are held between 0 and the face value. With a face of 5, a price of 6.2 would leave
  // -1.2 and gives 0.
  expect([complementSharePrice(12), complementSharePrice(-1), complementSharePrice(6.2, 5)]).toEqual([
    0, 10, 0,
  ]);
  fc.assert(
    fc.property(aPrice, (price) => {
      // Compared in whole paise, because sums of rupees carry float noise.
      expect(rupeesToMinor(price) + rupeesToMinor(complementSharePrice(price))).toBe(1000);
    }),
  );
});

test('a limit price lies on the step and within what an order may carry', () => {
  // The arrow function matters: passed to map directly, displayPriceToApiLimit would take the
  // index as its step. 9.996 snaps to 10 first and is then limited to 9.99.
  const limits = [0, 10, 5.004, 5.555, 9.996, -3].map((price) => displayPriceToApiLimit(price));
  expect(limits).toEqual(['0.01', '9.99', '5.00', '5.56', '9.99', '0.01']);
  // A step of 0 falls back to 0.01 instead of dividing by zero. With 0.5, the price 5.3 is 10.6
  // steps, rounds to 11 and gives 5.50.
  expect([displayPriceToApiLimit(5.3, 0), displayPriceToApiLimit(5.3, 0.5)]).toEqual(['5.30', '5.50']);
  fc.assert(
    fc.property(aPrice, (price) => {
      const inRange = Math.min(9.99, Math.max(0.01, price));
      expect(displayPriceToApiLimit(price)).toBe(inRange.toFixed(2));
    }),
  );
});

test('bonus money counts only where the market takes it', () => {
  // Both spellings of the wallet type occur. The last row adds nothing: a balanceMinor text wins
  // over balance even when it can't be read, so the 99 is ignored and the sum is 5000 + 2000.
  const wallets = [
    { walletType: 'cash', balanceMinor: '5000' },
    { wallet_type: 'bonus', balance: '₹20.00' },
    { walletType: 'cash', balanceMinor: 'none', balance: 99 },
  ];
  expect([spendableBalanceMinor(wallets, true), spendableBalanceMinor(wallets, false)]).toEqual([7000, 5000]);
  expect([usableBonusMinor(wallets, true), usableBonusMinor(wallets, false)]).toEqual([2000, 0]);
  // Only an explicit false forbids bonus money; null and a missing answer allow it.
  expect([{ bonusAllowed: false }, { bonusAllowed: null }, {}, undefined].map(contextBonusAllowed)).toEqual([
    false,
    true,
    true,
    true,
  ]);
});

test('rupees are read out of a text', () => {
  const texts = ['₹ 1,23,456.78', '-250.5', '1.2.3', 'abc', null, 42];
  expect(texts.map(parseRupeeString)).toEqual([123_456.78, -250.5, 0, 0, 0, 42]);
});

test('only open and live markets take orders', () => {
  expect(['LIVE', 'open', 'suspended', '', undefined].map(isMarketTradable)).toEqual([
    true,
    true,
    false,
    false,
    false,
  ]);
});

describe('the outcome that an order names', () => {
  // The last two columns are the ids for YES and NO, as texts. Places count only as a fallback:
  // with a NO row before a draw, YES finds no key and lands on the first row, which is refused
  // because its key says NO.
  test.each([
    [
      'keys decide, not places',
      [
        { id: 7, outcomeKey: 'NO' },
        { id: 9, outcomeKey: 'Y' },
      ],
      '9',
      '7',
    ],
    ['without keys the YES side comes first', [{ id: 1 }, { id: 2 }], '1', '2'],
    ['one row without a key stands for both', [{ id: 1 }], '1', '1'],
    ['only a NO row', [{ id: 5, outcomeKey: 'no' }], null, '5'],
    ['only a YES row', [{ id: 5, outcome_key: 'yes' }], '5', null],
    [
      'a NO row before a draw',
      [
        { id: 5, outcomeKey: 'no' },
        { id: 6, outcomeKey: 'draw' },
      ],
      null,
      '5',
    ],
    ['no rows', [], null, null],
  ])('%s', (_case, rows, yes, no) => {
    expect([resolveOutcomeIdForSide(rows, 'yes'), resolveOutcomeIdForSide(rows, 'no')]).toEqual([yes, no]);
  });

  test('is never the opposite side', () => {
    const keys = fc.constantFrom('yes', 'Y', 'no', 'N', 'draw', undefined);
    fc.assert(
      fc.property(fc.array(keys, { maxLength: 4 }), fc.constantFrom('yes', 'no'), (list, side) => {
        // Ids are the list places, so 0 occurs and must come back as "0", not be taken for a
        // missing id.
        const rows = list.map((outcomeKey, id) => ({ id, outcomeKey }));
        const id = resolveOutcomeIdForSide(rows, side);
        const named = rows.find((row) => String(row.id) === id);
        // A null id matches no row and passes as null. Refusing is allowed; naming a row of the
        // other side is not.
        expect([side, null]).toContain(named ? outcomeKeySide(named) : null);
      }),
    );
  });
});
