/*
 * Shows the games that one side won, set by set, with the points of a lost tiebreak beside them. A
 * scoreboard needs one instance for each side; both read the same score, and the side prop decides
 * whose numbers are shown and whose they are compared with. The columns have a fixed width, so the
 * two rows line up.
 */
import { memo } from 'react';

import { useRs } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

import type { TennisScore } from '../matches/tennisMatch';

export type TennisSide = 'player1' | 'player2';

interface Props {
  score: Pick<TennisScore, 'sets' | 'tiebreaks'>;
  side: TennisSide;
  /** Whether the last set is being played. */
  live: boolean;
  testID?: string;
}

/** The games of one side, a column for each set. */
export const TennisSetColumns = memo(function TennisSetColumns({
  score: { sets, tiebreaks },
  side,
  live,
  testID = 'tennis-sets',
}: Props) {
  const rs = useRs();
  const other = side === 'player1' ? 'player2' : 'player1';
  return (
    <Box flexDirection="row" flexShrink={0} style={{ gap: rs(2) }}>
      {sets.map((games, at) => {
        // Only compares games, so a lead of 3-2 in a running set counts too; the colour for a set
        // in play is therefore tested first.
        const isWon = games[side] > games[other];
        // Goes by position, so the sets have to come in the order of play.
        const isInPlay = live && at === sets.length - 1;
        // Only the loser's points say how close it was.
        const tiebreak =
          games[side] < games[other] ? tiebreaks.find(({ set }) => set === games.set)?.[side] : undefined;
        // After a set of 7-6 with a tiebreak of 7-4, the loser's column reads 6 with a small 4. A
        // loser without a point still gets a 0, hence the test for undefined below.
        return (
          <Box
            key={games.set}
            width={rs(20)}
            flexDirection="row"
            alignItems="flex-start"
            justifyContent="center"
          >
            <Text
              testID={`${testID}-${games.set}`}
              variant="labelStrong"
              color={isInPlay ? 'no500' : isWon ? 'textPrimary' : 'textSecondary'}
              fontVariant={['tabular-nums']}
              numberOfLines={1}
            >
              {games[side]}
            </Text>
            {tiebreak !== undefined && (
              <Text
                testID={`${testID}-${games.set}-tiebreak`}
                variant="micro"
                color="textSecondary"
                fontSize={rs(9)}
                lineHeight={rs(12)}
                fontVariant={['tabular-nums']}
                numberOfLines={1}
              >
                {tiebreak}
              </Text>
            )}
          </Box>
        );
      })}
    </Box>
  );
});
