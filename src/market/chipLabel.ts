import { differencesOf, valuesIn } from './differences';
import { sideNames } from './sides';
import type { DisplayMarket } from './types';

/** What a market that stands alone is called in a word: "Over 150 runs?" is 150. */
export const deriveChipLabelFromTitle = (title: string): string => valuesIn(title).at(-1) ?? title;

type Grouped = Pick<
  DisplayMarket,
  'chipLabel' | 'title' | 'yesOutcomeLabel' | 'noOutcomeLabel' | 'eventTeams'
>;

/**
 * What the markets of a group are called beside each other: all in which their titles differ. Where two ask the same, such
 * as "Who will win the seat?", each is about its YES.
 */
export function groupChipLabels(markets: readonly Grouped[]): string[] {
  const titles = markets.map(({ title }) => title.normalize()); // keyboards differ in how they write "करोड़"
  const differences = differencesOf(titles);
  const isAskedTwice = new Set(titles).size < titles.length;
  return markets.map((market, at) => {
    const named = [differences[at], isAskedTwice && sideNames(market).yes].filter(Boolean).join(' · ');
    return market.chipLabel?.trim() || named || deriveChipLabelFromTitle(market.title);
  });
}
