/*
 * Draws one line of a match card: crest, name, score and the chance to win. The caller decides
 * which side of which market means that this team wins; the row then follows that market and turns
 * its YES percentage into the team's own.
 */
import { useMarketEntity } from '@/api/useLiveMarks';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { CricketCardTeam } from './cricketCardTeams';
import type { CricketScoreSide } from './cricketTeams';
import { NO_SCORE } from './scoreboard';
import { TeamDisc } from './TeamDisc';

interface Props {
  team: CricketCardTeam;
  /** Null where there is none, or nobody knows whose it is. */
  score: CricketScoreSide | null;
  /** The answer with which this team wins; null where there is no such market. */
  answer: TeamAnswer | null;
  liveEnabled: boolean;
}

/**
 * The side matters because two teams can share one market, one with YES and the other with NO.
 */
export interface TeamAnswer {
  market: DisplayMarket;
  side: TradeSide;
}

/** One team of a match card with its score and its chance. */
export function CricketTeamRow({ team, score, answer, liveEnabled }: Props) {
  const rs = useRs();
  const runs = score?.score ?? NO_SCORE;
  // Overs appear only beside a real score, so the dash never carries any. A score of 145/3 with
  // 18.2 overs reads "145/3 (18.2)".
  const overs = runs !== NO_SCORE && score?.overs ? ` (${score.overs})` : '';
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      <TeamDisc team={team} size={28} />
      <Text variant="labelStrong" flex={1} minWidth={rs(84)} {...LETTER_ROOM} numberOfLines={1}>
        {team.name}
      </Text>
      <Text
        variant="labelStrong"
        minWidth={rs(72)}
        flexShrink={0}
        textAlign="right"
        fontVariant={['tabular-nums']}
        numberOfLines={1}
      >
        {runs}
        {overs !== '' && (
          <Text variant="caption" fontVariant={['tabular-nums']}>
            {overs}
          </Text>
        )}
      </Text>
      {answer && <Chance {...answer} liveEnabled={liveEnabled} />}
    </Box>
  );
}

/**
 * A component of its own, so that the market is followed only where the team has an answer. NO
 * gets what YES leaves: 38 gives 62. The floor at 0 keeps a YES above 100 from showing a negative
 * chance.
 */
function Chance({ market, side, liveEnabled }: TeamAnswer & Pick<Props, 'liveEnabled'>) {
  const rs = useRs();
  const { yes } = useMarketEntity(market, { enabled: liveEnabled });
  return (
    <Text
      variant="captionStrong"
      color="textSecondary"
      minWidth={rs(40)}
      textAlign="right"
      fontVariant={['tabular-nums']}
      numberOfLines={1}
    >
      {side === 'yes' ? yes : Math.max(0, 100 - yes)}%
    </Text>
  );
}
