/*
 * Draws the head of a tennis match's screen on a dark ground with court lines behind it. The
 * competition line and the way back are on top, the two players stand on either side of the
 * match's state, and the chance of winning follows when there is a market for it. Match and status
 * come in as props, while the live price is read further down, in the component that shows the
 * chance. All sizes go through `rs`, the screen's scale.
 */
import { StatusBar } from 'expo-status-bar';
import { memo, useMemo } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useMarketEntity } from '@/api/useLiveMarks';
import {
  tennisCompetitionLine,
  type TennisMatch,
  type TennisPlayer,
} from '@/features/sports/matches/tennisMatch';
import { sideOfFirstPlayer } from '@/features/sports/tennis/tennisMarket';
import { tennisAvatarWidth, TennisPlayerAvatar } from '@/features/sports/tennis/TennisPlayerAvatar';
import type { DisplayMarket } from '@/market/types';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { tennisHero } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { InTheDark } from '@/ui/InTheDark';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { HeroBackArrow } from '../header/HeroBackArrow';
import { TennisCourtLines } from './TennisCourtLines';
import { TennisMatchCentre } from './TennisMatchCentre';
import { tennisWinChance } from './tennisWinChance';
import { TennisWinChanceBar } from './TennisWinChanceBar';

/**
 * The two winner props are independent: one tells the centre how the match stands, the other
 * brings the price for the bar, so either can be null by itself.
 */
interface Props {
  match: TennisMatch;
  eventStatus: string;
  /** False once the market on the winner is settled, closed or voided; null without one. */
  winnerTradable: boolean | null;
  winnerMarket?: DisplayMarket | null;
  onBack: () => void;
}

const FACE = 64;
/**
 * Added to the whole width and height, so the tile is 64 + 6 = 70 before scaling and shows 3 on
 * each side of the face.
 */
const FACE_RIM = 6;

/** The top of a tennis match's screen: both players, how it stands, and who is likely to win. */
export const TennisEventHero = memo(function TennisEventHero({
  match,
  eventStatus,
  winnerTradable,
  winnerMarket = null,
  onBack,
}: Props) {
  const rs = useRs();
  // The background reaches up behind the system's status bar, so its height is added to the
  // padding to keep the content below it.
  const { top } = useSafeAreaInsets();
  // The light status bar belongs to this dark head; it is mounted just while the screen has the
  // focus, so that another screen can have its own.
  const isFocused = useOptionalIsFocused();
  return (
    <InTheDark>
      {isFocused && <StatusBar style="light" />}
      <Box
        overflow="hidden"
        paddingHorizontal="pageGutter"
        style={{
          paddingTop: top + rs(8),
          paddingBottom: rs(22),
          gap: rs(18),
          backgroundColor: tennisHero.bg,
        }}
      >
        <TennisCourtLines />
        <TopRow line={tennisCompetitionLine(match)} onBack={onBack} />
        <Box flexDirection="row" alignItems="flex-start" justifyContent="space-between">
          <PlayerColumn player={match.player1} />
          <TennisMatchCentre {...{ match, eventStatus, winnerTradable }} />
          <PlayerColumn player={match.player2} />
        </Box>
        {winnerMarket && <LiveWinChance match={match} market={winnerMarket} />}
      </Box>
    </InTheDark>
  );
});

/**
 * Without a competition line the arrow stands alone, and the minimum height keeps the row from
 * shrinking.
 */
function TopRow({ line, onBack }: { line: string; onBack: () => void }) {
  const rs = useRs();
  return (
    <Box flexDirection="row" alignItems="center" style={{ minHeight: rs(40), gap: rs(10) }}>
      <HeroBackArrow onPress={onBack} />
      {line !== '' && (
        <Text variant="captionStrong" color="textSecondary" flex={1} {...LETTER_ROOM} numberOfLines={1}>
          {line}
        </Text>
      )}
    </Box>
  );
}

/**
 * The column has a fixed width, so a long name wraps to a second line and is then cut, without
 * pushing the match centre aside.
 */
function PlayerColumn({ player }: { player: TennisPlayer }) {
  const rs = useRs();
  // Scaled once, as a sum, and used for the corners too: half of it makes a circle of a square
  // tile and a pill of a wider one.
  const height = rs(FACE + FACE_RIM);
  return (
    <Box width={rs(112)} alignItems="center" style={{ gap: rs(10) }}>
      <Box
        height={height}
        alignItems="center"
        justifyContent="center"
        style={{
          width: rs(tennisAvatarWidth(player, FACE) + FACE_RIM),
          borderRadius: height / 2,
          backgroundColor: tennisHero.avatarTile,
        }}
      >
        <TennisPlayerAvatar player={player} size={FACE} />
      </Box>
      <Text variant="cardTitle" textAlign="center" {...LETTER_ROOM} numberOfLines={2}>
        {player.name}
      </Text>
    </Box>
  );
}

/** Takes the ticks of the price, so that the players above aren't drawn again for them. */
function LiveWinChance({ match, market }: { match: TennisMatch; market: DisplayMarket }) {
  const { yesPrice } = useMarketEntity(market);
  // The yes price belongs to one side of the market, which need not be the first player's, so the
  // side is needed to give each player the right share.
  const side = sideOfFirstPlayer(market, match);
  const chance = useMemo(() => tennisWinChance(yesPrice, side), [yesPrice, side]);
  // Without a chance nothing is drawn, and the head simply ends below the players.
  return chance && <TennisWinChanceBar player1={match.player1} player2={match.player2} chance={chance} />;
}
