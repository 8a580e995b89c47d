/*
 * Draws one match as a card: headline, a row for each team, buttons to trade, footer and market
 * activity. The score and the state of the match come from the stream, or from the event row until
 * there is a snapshot. The buttons depend on what markets exist: three results if all were found,
 * otherwise the two answers of the event's own market. The order of the two teams is settled once,
 * and scores, chances, colours and labels are all laid out by it.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { SportEventRow } from '@/api/events';
import { eventHotTag, marketHotTag } from '@/market/categoryList';
import { formatEventType, mapEventStatus } from '@/market/mappers';
import { isMarketSuspended } from '@/market/marketStatus';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { StatusPill } from '@/ui/badges/StatusPill';
import { HotCategoryBadges } from '@/ui/cards/HotCategoryBadges';
import { LiveMarket, useLiveChance, useLiveStatus } from '@/ui/cards/LiveMarket';
import { MarketActivitySection } from '@/ui/cards/MarketActivitySection';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { useRowOnScreen } from '../feed/onScreenRows';
import { useKickoffClock } from '../matches/matchClocks';
import { CricketAnswerButtons } from './CricketAnswerButtons';
import { cricketAnswerTeams, eventCricketTeams } from './cricketCardTeams';
import { CricketCardFooter } from './CricketCardFooter';
import { CricketCardHeadline } from './CricketCardHeadline';
import { eventArrivedAtMs } from './cricketMatchList';
import { CricketResultButtons } from './CricketResultButtons';
import { cricketMatchPhase, cricketScheduledAt, cricketStartLabel } from './cricketStart';
import { CricketTeamRow, type TeamAnswer } from './CricketTeamRow';
import { cricketScoreSides, cricketTeamTones, eventCricketTeamColors, liveScoreSides } from './cricketTeams';
import { eventCricketScore, hasOwnScore } from './eventScoreboard';
import { useMatchLiveScore } from './matchLive';
import { tellsCricketResult } from './scoreboard';
import { orientTeamPair } from './scoreboardTeams';
import { useCricketMatchResult } from './useCricketMatchResult';

interface Props {
  event: SportEventRow;
  /** The one that stands for the event. */
  market: DisplayMarket;
  /** Hidden pages pass false, and nothing is followed. */
  liveEnabled?: boolean;
  onPress: () => void;
  onTrade: (side: TradeSide) => void;
  /** Buys the YES of one of the event's result markets. */
  onTradeResult: (market: DisplayMarket) => void;
}

/** A cricket match in a list: its score, ball by ball while it is on the screen, and the bet on its result. */
export const CricketMatchCard = memo(function CricketMatchCard({
  event,
  market,
  liveEnabled = true,
  onPress,
  onTrade,
  onTradeResult,
}: Props) {
  // The hook stands before `&&` so that it runs in every drawing; the other way round, a hidden
  // page would change the order of hooks.
  const isOnScreen = useRowOnScreen(event.eventNo) && liveEnabled;
  const { metadata } = event;
  const { scores, start, isLive } = useMatchNow(event, isOnScreen, liveEnabled);
  const result = useCricketMatchResult(event, market, liveEnabled);

  const answers = useMemo(() => cricketAnswerTeams(market, event), [market, event]);
  const sides = useMemo(() => eventCricketTeams(event), [event]);
  // With three results the teams keep the event's order, because the chances and buttons below
  // take the first as home and the second as away. Otherwise the teams of the answers lead, so the
  // team behind YES comes first even if it plays away.
  const teams = result ? sides : (answers?.teams ?? sides);
  const tones = useMemo(
    () => teams && sides && cricketTeamTones(teams, sides, eventCricketTeamColors(event)),
    [teams, sides, event],
  );
  // Scores arrive in an order of their own and are matched to the order of `teams`. If that can't
  // be done, both stay undefined and the rows show no score rather than one under the wrong name.
  const [ofFirst, ofSecond] = (teams && scores && orientTeamPair(teams, scores, (side) => side)) ?? [];

  // With three results each team has a market of its own, and its chance is that market's YES.
  // With one market the first team takes YES and the second NO, but only where NO means that the
  // other team wins; otherwise its chance is left out.
  const chances: [TeamAnswer | null, TeamAnswer | null] = result
    ? [
        { market: result.home, side: 'yes' },
        { market: result.away, side: 'yes' },
      ]
    : [answers && { market, side: 'yes' }, answers?.noIsTeam ? { market, side: 'no' } : null];

  // `SuspendedMark` and `Question` get no market passed in. They read status and chance from the
  // `LiveMarket` around them, so they have to stay inside it.
  return (
    <LiveMarket market={market} enabled={liveEnabled}>
      <Box
        borderWidth={1}
        borderColor="borderDefault"
        borderRadius="lg"
        backgroundColor="surfaceCard"
        padding="space3"
        style={{ gap: 10 }}
      >
        <Pressable role="button" onPress={onPress}>
          <Box style={{ gap: 10 }}>
            <HotCategoryBadges hotTag={eventHotTag(event) ?? marketHotTag(market)} />
            <Box flexDirection="row" alignItems="center" gap="space2">
              <Box flex={1} minWidth={0}>
                <CricketCardHeadline
                  key={event.eventNo}
                  competition={metadata?.competition || formatEventType(event.eventType)}
                  competitionImageUrl={metadata?.tournamentImageUrl ?? null}
                  title={event.title}
                  isActive={isOnScreen}
                />
              </Box>
              <SuspendedMark />
            </Box>
            {teams && (
              <Box gap="space2">
                <CricketTeamRow
                  team={teams[0]}
                  score={ofFirst ?? null}
                  answer={chances[0]}
                  liveEnabled={liveEnabled}
                />
                <CricketTeamRow
                  team={teams[1]}
                  score={ofSecond ?? null}
                  answer={chances[1]}
                  liveEnabled={liveEnabled}
                />
              </Box>
            )}
            {!result && !answers && <Question title={market.title} />}
          </Box>
        </Pressable>
        {result && teams ? (
          <CricketResultButtons
            result={result}
            homeLabel={teams[0].code}
            awayLabel={teams[1].code}
            homeTone={tones?.[0] ?? null}
            awayTone={tones?.[1] ?? null}
            liveEnabled={liveEnabled}
            onTrade={onTradeResult}
          />
        ) : (
          <CricketAnswerButtons
            market={market}
            answers={answers}
            tones={tones}
            liveEnabled={liveEnabled}
            onTrade={onTrade}
          />
        )}
        <CricketCardFooter event={event} market={market} start={start} live={isLive} invested={liveEnabled} />
        <MarketActivitySection key={market.id} market={market} />
      </Box>
    </LiveMarket>
  );
});

/** How the match stands: by its stream while that can be had, else as the event tells. */
function useMatchNow(event: SportEventRow, isOnScreen: boolean, liveEnabled: boolean) {
  const { t } = useTranslation();
  // A hidden page passes no fixture at all, whereas a card that is merely scrolled away keeps its
  // fixture and only reports that it is off screen. The arrival time is given only if the event
  // brings a score of its own.
  const { snapshot, isLost } = useMatchLiveScore(
    liveEnabled ? event.externalFixtureId : null,
    hasOwnScore(event) ? eventArrivedAtMs(event) : null,
    isOnScreen,
  );
  const status = mapEventStatus(event.status);
  // Other statuses say nothing about a start, so for them the clock is off and `start` stays null,
  // whatever the scheduled time is. The pattern ignores case and matches anywhere in the status.
  const isStartTold = status === 'live' || /upcoming|scheduled|open/i.test(event.status ?? '');
  const isEventLive = status === 'live';
  const scheduledAt = cricketScheduledAt(event);
  const { now } = useKickoffClock(scheduledAt, liveEnabled && isStartTold);
  // The phase is worked out anew from the ticking clock, so a card passes from its start label to
  // LIVE without a new answer from the server.
  const phase = cricketMatchPhase({ scheduledAt, snapshot, now });

  // A snapshot replaces the event's score as a whole; the two are never mixed, as they may be of
  // different age.
  const scores = useMemo(() => {
    if (snapshot) return liveScoreSides(snapshot);
    const line = eventCricketScore(event);
    return line && cricketScoreSides(line);
  }, [snapshot, event]);

  const start =
    phase === 'upcoming'
      ? cricketStartLabel(scheduledAt, now, t)
      : phase === 'starting'
        ? t('football.startingSoon')
        : null;
  // Once there is a snapshot, only its note counts, even if it has none. The event's note is asked
  // only without a snapshot.
  const isOver = tellsCricketResult(
    snapshot ? snapshot.matchInfo.statusNote : eventCricketScore(event)?.note,
  );
  // The event's status alone is not enough: it can still say live after the result is known, or
  // while the stream is lost. As `start` needs an earlier phase, a card never shows both a start
  // and LIVE.
  const isLive = isEventLive && phase === 'live' && !isLost && !isOver;
  return { scores, start: isStartTold ? start : null, isLive };
}

/** What the buttons answer, where no team says it. */
function Question({ title }: { title: string }) {
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      <Text variant="labelStrong" flex={1} {...LETTER_ROOM} numberOfLines={2}>
        {title}
      </Text>
      <Text variant="captionStrong" color="textSecondary" fontVariant={['tabular-nums']}>
        {useLiveChance()}%
      </Text>
    </Box>
  );
}

/** Trading rests after every wicket, so this takes room that is there: else all the cards below would jump. */
function SuspendedMark() {
  const { t } = useTranslation();
  if (!isMarketSuspended(useLiveStatus())) return null;
  return (
    <StatusPill kind="suspended" compact>
      {t('common.suspended')}
    </StatusPill>
  );
}
