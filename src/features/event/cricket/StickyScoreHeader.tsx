/*
 * Lays a bar with the score over the page, which fades and slides in as the page scrolls. The
 * scroll offset and the lower edge of the hero's card arrive as shared values and are read inside
 * an animated style, so scrolling moves the bar without a React render. The board comes from
 * `useCricketBoard`; `Score` picks the batting side from it and joins the format and the rates
 * into one line.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { matchFormatLabel } from '@/features/feed/eventMarketList';
import {
  type CricketScoreboard,
  isEmptyCricketScoreboard,
  resolveCricketBattingSide,
  type ScoreboardTeam,
} from '@/features/sports/cricket/scoreboard';
import { TeamDisc } from '@/features/sports/cricket/TeamDisc';
import { cricketHero } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { DarkPart } from '../DarkPart';
import { stickyScoreRevealProgress } from './stickyScore';
import { type CricketMatchSource, useCricketBoard } from './useCricketBoard';

interface Props extends CricketMatchSource {
  scrollY: SharedValue<number>;
  /** 0 until the hero has been measured. */
  scoreCardBottom: SharedValue<number>;
  topInset: number;
  /**
   * Used only when the snapshot gives no label for the format.
   */
  matchFormat: string | null;
}

/** The score of the side that bats, over the page while the hero's card is out of sight. */
export function StickyScoreHeader({ scrollY, scoreCardBottom, topInset, matchFormat, ...source }: Props) {
  const rs = useRs();
  const { board, snapshot } = useCricketBoard(source);
  const way = rs(8);
  const reveal = useAnimatedStyle(() => {
    // At 0 the bar is transparent and stands `way` above its place, at 1 it is opaque and in
    // place. Between them both move together: at 0.25 it is a quarter opaque and still three
    // quarters of `way` too high.
    const progress = stickyScoreRevealProgress(scrollY.get(), scoreCardBottom.get(), topInset);
    return { opacity: progress, transform: [{ translateY: (progress - 1) * way }] };
  });
  // Has to stay below the hooks, since React needs the same hooks to run in every render, with or
  // without a board.
  if (!board) return null;
  return (
    // Readers find all of it in the hero.
    <Animated.View aria-hidden style={[styles.bar, { top: topInset }, reveal]}>
      <DarkPart>
        <Score
          board={board}
          fromLiveSnapshot={snapshot !== null}
          format={matchFormatLabel(snapshot?.matchInfo.formatStr) ?? matchFormat}
        />
      </DarkPart>
    </Animated.View>
  );
}

interface ScoreProps {
  board: CricketScoreboard;
  fromLiveSnapshot: boolean;
  format: string | null;
}

function Score({ board, fromLiveSnapshot, format }: ScoreProps) {
  const { t } = useTranslation();
  const { teamA, teamB, crr, rrr, target } = board;
  const isEmpty = isEmptyCricketScoreboard(board);
  // The result goes straight into the key, so a side is needed even when nobody has batted. On an
  // empty board that side only lends its disc and score, while the label names both teams, as in
  // "AUS v IND".
  const team = board[`team${resolveCricketBattingSide(board, { fromLiveSnapshot })}`];
  // The rate needed and the target join only in a chase, when the target is above 0.
  const rates = [
    `${t('event.statCrr')} ${crr}`,
    ...(target > 0 ? [`${t('event.statRrr')} ${rrr}`, `${t('event.statTarget')} ${target}`] : []),
  ];
  // Empty parts are dropped before joining, so a missing format leaves no separator at the front.
  // With no format and an empty board this is '' and the line isn't drawn at all.
  const info = [format, ...(isEmpty ? [] : rates)].filter(Boolean).join(' · ');
  return (
    <Box paddingHorizontal="pageGutter" paddingVertical="space2" gap="space1">
      <BattingRow team={team} label={isEmpty ? `${teamA.code} v ${teamB.code}` : team.code} />
      {info !== '' && (
        <Text
          variant="note"
          color="textPlaceholder"
          fontVariant={['tabular-nums']}
          numberOfLines={1}
          {...LETTER_ROOM}
        >
          {info}
        </Text>
      )}
    </Box>
  );
}

/**
 * A score of "145/3" with overs "18.2" reads "145-3 (18.2)". Every slash is replaced, as the score
 * may hold more than one innings; without overs the brackets go too.
 */
function BattingRow({ team, label }: { team: ScoreboardTeam; label: string }) {
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      <TeamDisc team={team} size={22} />
      <Text variant="labelBold" color="textPrimary" flex={1} numberOfLines={1} {...LETTER_ROOM}>
        {label}
      </Text>
      <Text variant="labelBold" color="textPrimary" fontVariant={['tabular-nums']}>
        {team.score.replaceAll('/', '-')}
        {team.overs !== '' && (
          <Text variant="label" color="textPlaceholder" fontVariant={['tabular-nums']}>
            {` (${team.overs})`}
          </Text>
        )}
      </Text>
    </Box>
  );
}

/**
 * The bar stays mounted while it is transparent, so `pointerEvents: 'none'` is what lets touches
 * reach the page beneath it.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: 20,
    pointerEvents: 'none',
    borderBottomWidth: 1,
    backgroundColor: cricketHero.bg,
    borderBottomColor: cricketHero.cardBorder,
  },
});
