/** The market that a match's header is about, and whose crests it shows. */
import type { FeaturedMarket, TeamImages } from './header/EventDetailCollapsingHeader';
import type { EventListItem } from './list/useEventMarketItems';
import type { EventData } from './useEventDetail';

/** The editors' choice, as the list has it: the event may not tell its category. Without one, the first of the list. */
export const featuredMarketOf = (
  { featuredMarket }: Pick<EventData, 'featuredMarket'>,
  visible: readonly EventListItem[],
): FeaturedMarket | null => {
  const listed = visible.find(({ summary }) => summary.marketNo === featuredMarket?.marketNo);
  return listed?.summary ?? featuredMarket ?? visible[0]?.summary ?? null;
};

/** A featured market without teams gives none: another market's crests might stand the other way round. */
export function teamImagesOf(
  featuredMarketNo: string | undefined,
  visible: readonly EventListItem[],
): TeamImages | null {
  const markets = visible.map(({ market }) => market);
  const market =
    markets.find(({ id }) => id === featuredMarketNo) ??
    markets.find(({ teamA, teamB }) => teamA?.imageUrl && teamB?.imageUrl);
  return market && (market.teamA ?? market.teamB) ? [market.teamA, market.teamB] : null;
}
