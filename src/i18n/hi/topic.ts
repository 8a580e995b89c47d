/*
 * Hindi texts for `topic`, with the English keys. The names in `{{day}}`, `{{time}}` and
 * `{{query}}` must match what callers pass, as i18next looks values up by them; the words around
 * them can move freely.
 */
import type { Catalogue } from '../types';

export const topic: Catalogue['topic'] = {
  couldNotLoadTopic: 'टॉपिक लोड नहीं हो सका',
  couldNotLoadEvents: 'इवेंट लोड नहीं हो सके',
  noEventsYet: 'अभी कोई इवेंट नहीं',
  topicNotFound: 'टॉपिक नहीं मिला',
  noEventsDescription: 'नए इवेंट लाइव होते ही यहाँ दिखेंगे।',
  topicNotFoundDescription: 'यह टॉपिक हटाया गया हो सकता है या उपलब्ध नहीं है।',
  startsAt: '{{day}}, {{time}} से शुरू',
  searchTeams: 'टीम खोजें',
  searchPlayers: 'खिलाड़ी खोजें',
  closeSearch: 'खोज बंद करें',
  noSearchMatchesTitle: '“{{query}}” के लिए कोई मैच नहीं',
  noTeamMatchesBody: 'कोई दूसरा टीम नाम आज़माएँ।',
  noPlayerMatchesBody: 'किसी दूसरे खिलाड़ी का नाम आज़माएँ।',
};
