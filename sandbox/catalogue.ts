/*
 * Turns slugs and facet keys into names in English, Hindi and Gujarati. Categories are looked up
 * one at a time, with a plain name to fall back on, while facets are counted afresh from the
 * markets passed in. Both work from fixed tables and keep nothing between calls.
 */
import { nameOfTag } from './wire/markets';
import type { ListedMarket } from './world';

type Names = [en: string, hi: string, gu: string];

/** Categories of markets, as their chips say it. */
const CATEGORIES: Record<string, Names> = {
  match_winner: ['Winner', 'विजेता', 'વિજેતા'],
  match_result: ['Result', 'नतीजा', 'પરિણામ'],
  goals: ['Goals', 'गोल', 'ગોલ'],
  halves: ['Halves', 'हाफ़', 'હાફ'],
  cards: ['Cards', 'कार्ड', 'કાર્ડ'],
  corners: ['Corners', 'कॉर्नर', 'કૉર્નર'],
  fouls: ['Fouls', 'फ़ाउल', 'ફાઉલ'],
  runs_by_over: ['Session', 'सेशन', 'સેશન'],
  match_aggregate: ['Total', 'कुल रन', 'કુલ રન'],
  match_sixes: ['Sixes', 'छक्के', 'છગ્ગા'],
  match_extras: ['Extras', 'अतिरिक्त रन', 'એક્સ્ટ્રા રન'],
  fall_of_wicket: ['Wickets', 'विकेट', 'વિકેટ'],
  next_man_out: ['Next man out', 'अगला आउट', 'આગલો આઉટ'],
  dismissal_type: ['How out', 'आउट का तरीका', 'આઉટનો પ્રકાર'],
  innings_count_threshold: ['Milestones', 'पड़ाव', 'માઇલસ્ટોન'],
  toss: ['Toss', 'टॉस', 'ટૉસ'],
  player_runs: ['Player runs', 'खिलाड़ी के रन', 'ખેલાડીના રન'],
  player_boundaries: ['Boundaries', 'चौके-छक्के', 'ચોગ્ગા-છગ્ગા'],
  player_balls_faced: ['Balls faced', 'खेली गेंदें', 'રમેલા બૉલ'],
  first_set_winner: ['First set', 'पहला सेट', 'પહેલો સેટ'],
  total_games: ['Games', 'गेम', 'ગેમ'],
  deciding_set: ['Deciding set', 'निर्णायक सेट', 'નિર્ણાયક સેટ'],
};

/** What else markets can be searched by. */
const FACETS: Record<string, Names> = {
  over: ['Over', 'ओवर', 'ઓવર'],
  line: ['Line', 'लाइन', 'લાઇન'],
  city: ['City', 'शहर', 'શહેર'],
  channel: ['Channel', 'चैनल', 'ચૅનલ'],
  metric: ['Counted', 'क्या गिना जाता है', 'શું ગણાય છે'],
};

export function namesOfCategory(slug: string) {
  const plain = nameOfTag(slug.replaceAll('_', '-'));
  // A slug that is not in the table still gets an answer: "some_slug" goes to nameOfTag as
  // "some-slug", and that one name serves all three languages.
  const [en, hi, gu] = CATEGORIES[slug] ?? [plain, plain, plain];
  const names = (name: string) => ({ displayName: name, shortName: name });
  return { ...names(en), translations: { hi: names(hi), gu: names(gu) } };
}

const labelOf = (key: string, value: string) => {
  if (key === 'over') return `Over ${value}`;
  return key === 'metric' ? nameOfTag(value) : value;
};

/** With the number of open markets behind each value. */
export function facetsOf(markets: readonly ListedMarket[]) {
  // Suspended and closed markets do not count, so the numbers match what can be traded now.
  const open = markets.filter(({ status }) => status === 'open');
  return Object.entries(FACETS).flatMap(([key, [en, hi, gu]]) => {
    const counts = new Map<string, number>();
    for (const { facets } of open) {
      const value = facets[key];
      // Markets without this facet are skipped. Three open markets with over "10", "10" and "12"
      // give 10 → 2 and 12 → 1, in the order in which the values first turn up.
      if (value !== undefined) counts.set(value, (counts.get(value) ?? 0) + 1);
    }
    // An empty list vanishes in flatMap, so a facet that no open market has is left out
    // altogether.
    if (counts.size === 0) return [];
    const values = [...counts].map(([value, marketCount]) => ({
      value,
      label: labelOf(key, value),
      marketCount,
    }));
    const translations = { hi: { displayName: hi }, gu: { displayName: gu } };
    return [{ key, displayName: en, translations, values }];
  });
}
