/*
 * Pins how outcome names, market titles and prices become clean or shortened labels, searchable
 * words, a YES and NO pair, a chance between 0 and 1, and two teams. Most checks are tables of
 * input and expected result. Labels in Hindi and Gujarati stand beside English ones, because
 * cleaning must keep the vowel signs of those scripts.
 */
import {
  findYesNoOutcomes,
  inWords,
  isBinaryMarketType,
  isGenericYesNoLabel,
  outcomeLabelOrGeneric,
  parseVersusTitle,
  resolvePartyTeams,
  resolveYesProbability,
  sanitizeOutcomeLabel,
  shortenOutcomeLabel,
} from './outcomes';

// A bracketed addition is dropped even when the bracket never closes, yet '(No)' keeps its word
// because nothing else would remain.
test.each([
  ['India (W)', 'India'],
  ['Team [A', 'Team'],
  ['★ Gold ★', 'Gold'],
  ['हाँ!', 'हाँ'],
  ['મુંબઈ (પુરુષ)', 'મુંબઈ'],
  ['(No)', 'No'],
  ['Over\t7.5  runs', 'Over 7 5 runs'],
  ['', ''],
  [undefined, ''],
])('the label %p is cleaned to %p', (label, clean) => {
  expect(sanitizeOutcomeLabel(label)).toBe(clean);
});

test('yes and no are generic in all three languages', () => {
  const generic = ['YES', '(No)', 'हाँ', 'हां', 'नहीं', 'नही', 'હા', 'ના'];
  expect(generic.filter((label) => !isGenericYesNoLabel(label))).toEqual([]);
  expect(['Yes, India', 'Noida', '', null].filter(isGenericYesNoLabel)).toEqual([]);
  expect([' Yes ', ' India ', undefined].map((label) => outcomeLabelOrGeneric(label, 'Over'))).toEqual([
    'Over',
    'India',
    'Over',
  ]);
});

test('words are found without their accents, but never without their vowel signs', () => {
  // Each result has a space at both ends, so a search for a word with spaces around it finds whole
  // words only.
  const found = [' Iga ŚWIĄTEK?', 'São Paulo', 'Villarreal–Atlético'].map(inWords);
  expect(found).toEqual([' iga swiatek ', ' sao paulo ', ' villarreal atletico ']);
  for (const word of ['नहीं', 'कोहली', 'ક્રિકેટ', 'મૅચ']) expect(inWords(word)).toBe(` ${word} `);
  // Some Hindi letters are written as one sign or as two.
  expect(inWords('\u095b')).toBe(inWords('\u091c\u093c'));
});

test('the pair needs both sides', () => {
  // 'Y' counts as yes, and the key is read under either spelling of the field. One side alone
  // gives null, not half a pair.
  const rows = [{ outcomeKey: 'draw' }, { outcomeKey: 'Y' }, { outcome_key: 'NO' }];
  expect(findYesNoOutcomes(rows)).toEqual({ yes: rows[1], no: rows[2] });
  expect(findYesNoOutcomes(rows.slice(0, 2))).toBeNull();
  expect(['Match-Winner', 'BINARY', 'range', undefined].map(isBinaryMarketType)).toEqual([
    true,
    true,
    false,
    false,
  ]);
});

const pair = (yes?: string, no?: string) => ({ yes: { realtimePrice: yes }, no: { realtimePrice: no } });

// Prices are out of 10 rupees, and 12 is capped at a chance of 1. An empty text is no price, but 0
// is one. Both outcomes give 6 / (6 + 2) = 0.75, and two zeros give 0 instead of a division by
// zero. The NO outcome's 3 goes before the separate NO price of 9.
test.each([
  ['the YES price first', '6.5', '1', pair('2', '8'), 0.65],
  ['a price above the face value', '12', null, null, 1],
  ['a price of 0 is a price', 0, null, null, 0],
  ['the share of both outcomes', '', null, pair('6', '2'), 0.75],
  ['two outcomes at 0', null, null, pair('0', '0'), 0],
  ['only the NO outcome', null, '9', pair(undefined, '3'), 0.7],
  ['only the NO price', null, '3', null, 0.7],
  ['no price at all', null, 'abc', pair(), 0.5],
])('the YES chance: %s', (_case, yes, no, outcomes, chance) => {
  expect(resolveYesProbability(yes, no, outcomes)).toBeCloseTo(chance, 10);
});

// The title splits at the first 'vs', so the rest stays in the second name. An 81-letter name
// passes only after 'Who will win'.
test.each([
  ['Who will win India vs Australia?', ['India', 'Australia']],
  ['Who will win A vs. B??', ['A', 'B']],
  [' A VS B vs C ', ['A', 'B vs C']],
  [`Who will win ${'x'.repeat(81)} vs B?`, ['x'.repeat(81), 'B']],
  [`${'x'.repeat(81)} vs B`, null],
  ['India versus Australia', null],
  ['India vs', null],
])('the parties of %p', (title, parties) => {
  expect(parseVersusTitle(title)).toEqual(parties && { partyA: parties[0], partyB: parties[1] });
});

test('teams come from labels, then from the title, then from pictures alone', () => {
  const shorts = (market: Parameters<typeof resolvePartyTeams>[0]) => {
    const teams = resolvePartyTeams(market);
    return teams && [teams.teamA.short, teams.teamB.short];
  };
  // Each side falls back alone: the blank label takes India from the title, while New Zealand
  // replaces Australia.
  expect(shorts({ title: 'India vs Australia', yesLabel: ' ', noLabel: 'New Zealand' })).toEqual([
    'IND',
    'NEW',
  ]);
  expect(shorts({ title: 'Who?', yesImageUrl: 'a.png', noImageUrl: 'b.png' })).toEqual(['YES', 'NO']);
  expect(shorts({ title: 'Who?', yesImageUrl: 'a.png' })).toBeNull();
});

// Three words give initials and a long single word its first three letters, while four letters
// stay whole. 'Over 7.5' loses its point, but the slash and the dot of an initial stay.
test.each([
  ['Chennai', 'CHE'],
  ['Over Twenty Runs', 'OTR'],
  ['Gold', 'Gold'],
  ['Over 7.5', 'Over 7 5'],
  ['AB / CD', 'AB / CD'],
  ['V.  Kohli', 'V. Kohli'],
  ['हाँ', 'हाँ'],
  ['Anil Kumble XI', 'AKX'],
])('%p is shortened to %p', (label, short) => {
  expect(shortenOutcomeLabel(label)).toBe(short);
});
