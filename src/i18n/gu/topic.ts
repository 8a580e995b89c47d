/*
 * Gujarati texts for `topic`, with the English keys. i18next fills `{{day}}`, `{{time}}` and
 * `{{query}}` by name, so these stay untranslated, while their place in the sentence is free to
 * follow Gujarati word order.
 */
import type { Catalogue } from '../types';

export const topic: Catalogue['topic'] = {
  couldNotLoadTopic: 'ટૉપિક લોડ થઈ શક્યો નહીં',
  couldNotLoadEvents: 'ઇવેન્ટ લોડ થઈ શકી નહીં',
  noEventsYet: 'હજી કોઈ ઇવેન્ટ નથી',
  topicNotFound: 'ટૉપિક મળ્યો નહીં',
  noEventsDescription: 'નવી ઇવેન્ટ લાઇવ થતાં જ અહીં દેખાશે.',
  topicNotFoundDescription: 'આ ટૉપિક કાઢી નાખવામાં આવ્યો હોઈ શકે અથવા ઉપલબ્ધ નથી.',
  startsAt: '{{day}}, {{time}} થી શરૂ',
  searchTeams: 'ટીમ શોધો',
  searchPlayers: 'ખેલાડી શોધો',
  closeSearch: 'શોધ બંધ કરો',
  noSearchMatchesTitle: '“{{query}}” માટે કોઈ મેચ નથી',
  noTeamMatchesBody: 'બીજું ટીમ નામ અજમાવો.',
  noPlayerMatchesBody: 'બીજા ખેલાડીનું નામ અજમાવો.',
};
