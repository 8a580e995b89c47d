/*
 * Shows a feed of tennis matches, narrowed either by a chip or by a player search. Events reported
 * by the list go to noteEvents, which starts the lookup of winner markets, works out the chips and
 * settles the selection. The list is then filtered and sorted by that selection, and each card is
 * joined with its winner market by event number. During a search the chip filter is skipped and no
 * events are noted, so chips and selection wait unchanged until it ends.
 */
import { memo, type ReactElement, useCallback, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import type { FeedTeam } from '@/api/sports';
import { buildEventMarketList, type MatchListItem } from '@/features/feed/eventMarketList';
import type { TopicPageProps } from '@/features/topics/topicFeed';
import { YouTubeEventCard } from '@/features/topics/youtube/YouTubeEventCard';
import type { DisplayMarket, EventRow, TradeSide } from '@/market/types';
import { useTradeSheet } from '@/navigation/useTradeSheet';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';

import { MatchListFeed } from '../feed/MatchListFeed';
import { FeedTeamSearchBar } from '../kit/FeedTeamSearchBar';
import { teamSearchKey, tennisSearchFilters } from '../kit/teamSearch';
import { useTeamSearch } from '../kit/useTeamSearch';
import { useTennisPlayers } from '../matches/sportFilters';
import { eventTennisMatch } from '../matches/tennisMatch';
import { TennisCompetitionChips } from './TennisCompetitionChips';
import {
  effectiveTennisSelection,
  filterTennisItems,
  settledTennisSelection,
  sortTennisItems,
  type TennisChipSource,
  tennisChipSource,
  type TennisSelection,
} from './tennisFilters';
import { withTennisWording } from './tennisMarket';
import { TennisMatchCard } from './TennisMatchCard';
import { useTennisWinnerMarkets } from './useTennisWinnerMarkets';

type Events = readonly EventRow[];

/** What the chips say; without a tournament there are none, and the page shows all matches. */
function shownBy(selection: TennisSelection, { competitions, showLive }: TennisChipSource) {
  // The Live chip needs a tournament as well. If matches are in play but none names a competition,
  // hasLiveChip is false and selected is null, so those matches stay in the list and aren't held
  // back for a chip that isn't drawn.
  const hasChips = competitions.length > 0;
  return {
    hasChips,
    hasLiveChip: hasChips && showLive,
    selected: hasChips ? effectiveTennisSelection(selection, competitions, showLive) : null,
  };
}

/** The tennis matches: those in play first, all others one chip away. */
export function TennisFeedPage({ ctx, isActive, ...page }: TopicPageProps) {
  const { t } = useTranslation();
  const search = useTeamSearch();
  const players = useTennisPlayers(isActive);
  const { winnerMarkets, noteEvents: lookForMarkets } = useTennisWinnerMarkets(isActive);
  const [selection, setSelection] = useState<TennisSelection>();
  /** Of the page's own events: a search leaves the chips alone. */
  const [source, setSource] = useState<TennisChipSource | null>(null);

  const noteEvents = useCallback(
    (events: Events) => {
      lookForMarkets(events);
      const next = tennisChipSource(events, Date.now());
      // An empty list clears the source, and the header and items then work it out from the events
      // they are handed.
      setSource(events.length > 0 ? next : null);
      // The updater form reads the held selection at the time it runs, so this callback doesn't
      // depend on selection and keeps its identity when a chip is pressed.
      setSelection((held) => settledTennisSelection(held, next.competitions, next.showLive));
    },
    [lookForMarkets],
  );

  const buildItems = useCallback(
    <Event extends EventRow>(events: readonly Event[], searchText: string) => {
      // One reading of the clock for filtering and sorting, so a match can't count as upcoming in
      // one step and over in the next.
      const now = Date.now();
      const items = buildEventMarketList(events, searchText);
      // Search results are sorted but not filtered by chip; otherwise a player found in another
      // tournament would be hidden.
      if (search.active) return sortTennisItems(items, now);
      // Until events have been noted the source is null. Taking it from the events at hand means
      // the first list is already filtered the way its chips say.
      const { selected, hasLiveChip } = shownBy(selection, source ?? tennisChipSource(events, now));
      return sortTennisItems(filterTennisItems(items, selected, now, hasLiveChip), now);
    },
    [search.active, selection, source],
  );

  const buildHeader = (events: Events) => {
    const chips = source ?? tennisChipSource(events, Date.now());
    const { hasChips, selected } = shownBy(selection, chips);
    // While searching, the header stays even without chips, because it contains the search field;
    // returning null would take the field away during typing.
    if (!hasChips && !search.active) return null;
    return <TennisFeedHeader {...{ search, players, selected }} source={chips} onSelect={setSelection} />;
  };

  const { openEvent } = useNavigationGuard();
  const { openTrade } = useTradeSheet();
  // The market map is a dependency, so cards are drawn again once markets arrive. An event missing
  // from the map gets null and a card without buttons.
  const renderCard = useCallback(
    ({ event, market }: MatchListItem) => (
      <TennisFeedCard
        {...{ event, market, openEvent, openTrade }}
        winnerMarket={winnerMarkets.get(event.eventNo) ?? null}
        liveEnabled={isActive}
      />
    ),
    [winnerMarkets, isActive, openEvent, openTrade],
  );

  // Null until events are noted, which keeps fillShortList false during the first load.
  const shown = source && shownBy(selection, source);
  const { text, teamId } = search;
  // A search withholds onEventsChange, since its results would otherwise replace the chips and
  // resettle the selection. For filterKey a search comes first, then the chip; an undefined and a
  // null selection both give null.
  return (
    <MatchListFeed
      {...page}
      {...{ ctx, isActive, buildItems, buildHeader, renderCard }}
      onEventsChange={search.active ? undefined : noteEvents}
      teamSearch={tennisSearchFilters(text, teamId)}
      filterKey={teamSearchKey(text, teamId) ?? selection ?? null}
      pollingIntervalMs={60_000}
      sort="closing"
      // Those in play stand under their own chip, so a page of events may leave few here.
      fillShortList={!search.active && shown?.hasLiveChip === true && shown.selected === null}
      emptyTitle={
        search.active
          ? t('topic.noSearchMatchesTitle', { query: text })
          : t('explore.categoryEmptyTitle', { category: ctx.title })
      }
      emptyBody={t(search.active ? 'topic.noPlayerMatchesBody' : 'explore.categoryEmptyBody')}
    />
  );
}

interface HeaderProps {
  search: ReturnType<typeof useTeamSearch>;
  players: readonly FeedTeam[];
  source: TennisChipSource;
  selected: string | null;
  onSelect: (id: string | null) => void;
}

function TennisFeedHeader({
  search: { text, teamId, onSearch },
  players,
  source: { competitions, showLive },
  selected,
  onSelect,
}: HeaderProps) {
  const { t } = useTranslation();
  // The search bar calls this with an element of its own to stand behind the chips, so chips and
  // search share one row.
  const renderChips = useCallback(
    (trailing: ReactElement) => (
      <TennisCompetitionChips {...{ competitions, showLive, selected, onSelect, trailing }} />
    ),
    [competitions, showLive, selected, onSelect],
  );
  // The initial values hand the held search back, so a bar that is mounted anew starts with what
  // the page is filtered by.
  return (
    <FeedTeamSearchBar
      teams={players}
      label={t('topic.searchPlayers')}
      initialSearch={text}
      initialTeamId={teamId}
      {...{ renderChips, onSearch }}
    />
  );
}

interface CardProps {
  event: EventRow;
  market: DisplayMarket;
  winnerMarket: DisplayMarket | null;
  liveEnabled: boolean;
  openEvent: (eventNo: string) => void;
  openTrade: (market: DisplayMarket, side: TradeSide) => void;
}

const TennisFeedCard = memo(function TennisFeedCard({
  event,
  market,
  winnerMarket,
  liveEnabled,
  openEvent,
  openTrade,
}: CardProps) {
  // Parsed once per event object; the wording below depends on the match and is redone only when
  // the match or the market changes.
  const match = useMemo(() => eventTennisMatch(event), [event]);
  const worded = useMemo(
    () => winnerMarket && match && withTennisWording(winnerMarket, match),
    [winnerMarket, match],
  );
  const open = () => openEvent(event.eventNo);
  // An event that can't be read as a match falls back to the general card, which trades on the
  // market of the list item and not on the winner market.
  if (!match) {
    return (
      <YouTubeEventCard
        {...{ event, market, liveEnabled }}
        titleSource="event"
        onPress={open}
        onTrade={(side) => openTrade(market, side)}
      />
    );
  }
  return (
    <TennisMatchCard
      {...{ event, match, liveEnabled }}
      winnerMarket={worded}
      onPress={open}
      onTrade={openTrade}
    />
  );
});
