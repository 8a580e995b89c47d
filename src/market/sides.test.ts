/*
 * Checks what the two sides of a market are called, from the raw names to the short forms on
 * buttons. The big table tests names alone, where null leaves the word for yes or no to the
 * translation. The later tests go through the translator as well, so they need the Hindi texts
 * loaded first.
 */
import i18next from 'i18next';

import { hi } from '@/i18n/hi';

import { sideLabels, sideLabelsToCut, sideNames } from './sides';

/**
 * An instance of its own keeps the language set here out of the shared i18next.
 */
const i18n = i18next.createInstance();
// The promise is returned so that the tests wait for the texts.
beforeAll(() => i18n.init({ lng: 'hi', resources: { hi: { translation: hi } } }));

/**
 * It names one party only, so the title can't fill in a missing label.
 */
const QUESTION = 'Will Gujarat Titans win the match?';
const BOTH = 'India vs Australia';

// Labels come first, and the title helps only if it names two parties and nothing more. A single
// label must also stand in its own place: with Australia as YES, taking NO from "India vs
// Australia" would call both sides Australia, so NO stays null. Labels that only say yes or no, in
// any of the languages tried, count as missing. Two equal labels are both dropped, since they
// can't tell the sides apart.
test.each([
  ['outcomes with names', 'India', 'Australia', QUESTION, ['India', 'Australia']],
  ['one with a name', 'India', undefined, QUESTION, ['India', null]],
  ['a question', undefined, undefined, QUESTION, [null, null]],
  ['two parties', undefined, undefined, BOTH, ['India', 'Australia']],
  ['two parties under yes and no', 'Yes', 'ના', BOTH, ['India', 'Australia']],
  ['who of two will win', undefined, null, 'Who will win India vs Australia?', ['India', 'Australia']],
  [
    'names with small words',
    '',
    '',
    'Trinidad and Tobago vs J. de la Fuente',
    ['Trinidad and Tobago', 'J. de la Fuente'],
  ],
  ['one party in its place', undefined, 'Australia', BOTH, ['India', 'Australia']],
  ['one party out of its place', 'Australia', undefined, BOTH, ['Australia', null]],
  ['a question about a match', undefined, undefined, 'Will India vs Australia end in a draw?', [null, null]],
  ['a question without a verb in front', undefined, undefined, `${BOTH} total runs over 300?`, [null, null]],
  ['a question in capitals', undefined, undefined, `${BOTH} Total Runs Over 300?`, [null, null]],
  ['a rate in capitals', undefined, undefined, 'USD vs INR Above 92', [null, null]],
  ['a rate with a sign', undefined, undefined, 'USD vs INR > 92', [null, null]],
  ['a date in capitals', undefined, undefined, 'Gold vs Silver Before March', [null, null]],
  ['one name with a number', undefined, undefined, 'Schalke 04 vs Bayern', ['Schalke 04', 'Bayern']],
  ['a question behind a dash', undefined, undefined, `${BOTH} - Draw`, [null, null]],
  ['a question behind a bar', undefined, undefined, `${BOTH} | Rain`, [null, null]],
  ['who will win, behind a bar', undefined, undefined, `${BOTH} | Who will win?`, ['India', 'Australia']],
  ['half a question', undefined, undefined, 'INDIA VS PAKISTAN TO BE PLAYED IN DUBAI?', [null, null]],
  ['half a question in front', undefined, undefined, 'Rupee Falls vs Dollar?', [null, null]],
  ['half a question without its sign', undefined, undefined, 'Bumrah To Play vs England', [null, null]],
  ['names of one word with a question mark', undefined, undefined, 'भारत vs ऑस्ट्रेलिया?', ['भारत', 'ऑस्ट्रेलिया']],
  ['a question in Gujarati', undefined, undefined, 'શું ભારત vs ઓસ્ટ્રેલિયા ટાઇ', [null, null]],
  ['a question in Hindi', undefined, undefined, 'क्या भारत vs ऑस्ट्रेलिया मैच ड्रॉ होगा?', [null, null]],
  ['two parties in Hindi', undefined, undefined, 'भारत vs ऑस्ट्रेलिया', ['भारत', 'ऑस्ट्रेलिया']],
  ['a match and its number', undefined, undefined, `${BOTH}, 2nd Test`, [null, null]],
  ['two outcomes of one name', 'Hoffmann', 'Hoffmann', QUESTION, [null, null]],
])('%s', (_case, yesOutcomeLabel, noOutcomeLabel, title, [yes, no]) => {
  expect(sideNames({ title, yesOutcomeLabel, noOutcomeLabel })).toEqual({ yes, no });
});

test('short names are those of the event, unless both sides would read the same', () => {
  const shorts = (yesOutcomeLabel: string, noOutcomeLabel: string, ...teams: [string, string][]) => {
    const [home, away] = teams.map(([name, short]) => ({ name, short }));
    // Team names count only as a pair; without both, the short forms come from the labels alone.
    const eventTeams = home && away && ([home, away] as const);
    const { yes, no } = sideLabels({ title: QUESTION, yesOutcomeLabel, noOutcomeLabel, eventTeams }, i18n.t);
    return [yes.short, no.short];
  };
  const [rcb, pbks] = [
    ['Royal Challengers', 'RCB'],
    ['Punjab Kings', 'PBKS'],
  ] as [string, string][];
  expect(shorts('Royal Challengers', 'Punjab Kings')).toEqual(['RC', 'PK']);
  // The team is found although its label is in small letters.
  expect(shorts('Royal Challengers', 'punjab kings', rcb!, pbks!)).toEqual(['RCB', 'PBKS']);
  // The denial is split off and the rest is shortened by the team, so "Not" stays readable.
  expect(shorts('Royal Challengers', 'Not Royal Challengers', rcb!, pbks!)).toEqual(['RCB', 'Not RCB']);
  // Both would come down to SA, so the full names return; at 12 letters each they fit on a line.
  expect(shorts('South Africa', 'Saudi Arabia')).toEqual(['South Africa', 'Saudi Arabia']);
  // An empty label and a plain "No" both give null, and the Hindi words stand in unshortened.
  expect(shorts('', 'No')).toEqual(['हाँ', 'नहीं']);
});

test('names that begin the same are shortened where their ends are cut off', () => {
  const shown = (yesOutcomeLabel: string, noOutcomeLabel: string) =>
    sideLabelsToCut({ title: QUESTION, yesOutcomeLabel, noOutcomeLabel }, i18n.t);
  // The first eight letters, "Manchest", are the same, so a cut name could mean either club.
  expect(shown('Manchester United', 'Manchester City')).toEqual({ yes: 'MU', no: 'MC' });
  // "Mumbai I" and "Gujarat " already differ, so the names stay whole.
  expect(shown('Mumbai Indians', 'Gujarat Titans')).toEqual({ yes: 'Mumbai Indians', no: 'Gujarat Titans' });
});
