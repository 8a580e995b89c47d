/*
 * Chooses the card for a football event by what can be read from the event itself: first a
 * competition, then a match, and otherwise the general event card. Whichever is chosen gets the
 * same callbacks for opening and trading, already bound to this event.
 */
import { memo, useCallback, useMemo } from 'react';

import type { MatchListItem } from '@/features/feed/eventMarketList';
import { YouTubeEventCard } from '@/features/topics/youtube/YouTubeEventCard';
import type { DisplayMarket, TradeSide } from '@/market/types';

import { eventFootballFuture } from '../matches/footballFuture';
import { eventFootballMatch } from '../matches/footballMatch';
import { FootballFutureCard } from './FootballFutureCard';
import { FootballMatchCard } from './FootballMatchCard';

interface Props extends MatchListItem {
  liveEnabled: boolean;
  openEvent: (eventNo: string) => void;
  openTrade: (market: DisplayMarket, side: TradeSide) => void;
}

/** A football event as what it is: a competition to be won, a match, or a question of another kind. */
export const FootballEventCard = memo(function FootballEventCard({
  event,
  market,
  liveEnabled,
  openEvent,
  openTrade,
}: Props) {
  const future = useMemo(() => eventFootballFuture(event), [event]);
  const match = useMemo(() => eventFootballMatch(event), [event]);
  const { eventNo } = event;
  // The event's teams are no outcomes of a question of another kind.
  const question = useMemo(() => ({ ...market, teamA: undefined, teamB: undefined }), [market]);

  // Depends on the number and not on the event, so it stays the same function when a reload brings
  // a new object for the same event.
  const open = useCallback(() => openEvent(eventNo), [openEvent, eventNo]);
  // A press that names no side counts as a yes.
  const trade = useCallback(
    (pressed: DisplayMarket, side: TradeSide = 'yes') => openTrade(pressed, side),
    [openTrade],
  );
  const actions = { liveEnabled, onPress: open, onTrade: trade };
  // The order matters: an event that reads as both a competition and a match is shown as a
  // competition.
  if (future) return <FootballFutureCard {...{ event, future }} {...actions} />;
  if (match) return <FootballMatchCard {...{ event, match }} {...actions} />;
  // `question` is for display, without the teams; a trade is opened with the untouched `market`.
  return (
    <YouTubeEventCard
      {...{ event, liveEnabled }}
      market={question}
      titleSource="event"
      onPress={open}
      onTrade={(side) => trade(market, side)}
    />
  );
});
