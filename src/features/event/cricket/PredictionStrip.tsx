/*
 * Turns the YES price of the featured market into a chance for each team, shown as two figures
 * above a bar in two parts. A live price goes before the prices that came with the market, and
 * `teamChances` then decides whose win that price speaks of. A team it can't speak for gets a
 * dash.
 */
import { useLiveMark } from '@/api/useLiveMarks';
import type { CricketScoreboard, ScoreboardTeam } from '@/features/sports/cricket/scoreboard';
import { parseSharePriceOrProb, resolveYesProbability } from '@/market/outcomes';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useMultipleMarketLiveSubscription } from '@/realtime/marketChannel';
import { useRs } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

import { type CricketFeaturedMarket, teamChances } from './teamChances';

interface Props {
  board: CricketScoreboard;
  featuredMarket: CricketFeaturedMarket | null;
  /** See `teamChances`. */
  canDraw: boolean;
}

/** Each team's chance to win, as the market has it now. */
export function PredictionStrip({ board, featuredMarket, canDraw }: Props) {
  const rs = useRs();
  const isFocused = useOptionalIsFocused();
  // Null without a market or while the screen is out of focus; the list of subscriptions is then
  // empty, so a screen in the background doesn't ask for live prices.
  const marketNo = isFocused && featuredMarket ? featuredMarket.marketNo : null;
  useMultipleMarketLiveSubscription(marketNo ? [marketNo] : []);
  const { yes } = useLiveMark(marketNo);
  // A live figure of 0 is a channel without a price; a market at 0 is told as text.
  const liveChance = yes === 0 ? null : parseSharePriceOrProb(yes);
  const yesChance =
    liveChance ?? resolveYesProbability(featuredMarket?.yesRealtimePrice, featuredMarket?.noRealtimePrice);
  const { teamA, teamB } = teamChances(board, featuredMarket, { yesChance, canDraw });
  // The left part of the bar in percent. If only team B is known, at 55, the left gets the other
  // 45, which may include a draw; if neither is known, the bar is split in half. The right part is
  // always the rest up to 100.
  const left = teamA ?? (teamB === null ? 50 : 100 - teamB);
  return (
    <Box gap="space1">
      <Box flexDirection="row" justifyContent="space-between">
        <Chance team={board.teamA} chance={teamA} />
        <Chance team={board.teamB} chance={teamB} />
      </Box>
      <Box
        flexDirection="row"
        borderRadius="full"
        overflow="hidden"
        style={{ height: rs(7), gap: 2 }}
        aria-hidden
      >
        <Box backgroundColor="brand500" style={{ flexGrow: left, flexBasis: 0 }} />
        <Box backgroundColor="neutral400" style={{ flexGrow: 100 - left, flexBasis: 0 }} />
      </Box>
    </Box>
  );
}

function Chance({ team, chance }: { team: ScoreboardTeam; chance: number | null }) {
  const figure = chance === null ? '—' : `${chance}%`;
  return (
    <Text
      variant="amountStrong"
      color="textPrimary"
      fontVariant={['tabular-nums']}
      aria-label={`${team.name || team.code} ${figure}`}
    >
      {figure}
    </Text>
  );
}
