/*
 * Draws the step where two players of a picked team are named for a higher points rate. The choice
 * is not kept here: captainId and viceCaptainId come in as props, and a press on a mark sends that
 * player's pid out through onCaptain or onViceCaptain. The two rates taken from the rules show in
 * the boxes at the top, and again inside a mark once it is chosen. The heads and the player rows
 * are separate flex rows, not a table, so they line up only because they use the same widths and
 * side padding.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { pressedState } from '@/ui/buttons/pressedState';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatFantasyPoints } from '../data/format';
import type { FantasyPlayer, FantasyTeamRules } from '../data/players';
import { fantasySideIndex } from '../data/teamRules';
import { FantasyPlayerAvatar } from '../kit/FantasyPlayerAvatar';
import { pressedStyle } from '../kit/pressedStyle';
import { ROLE_KEY } from '../kit/roleKeys';

interface Props {
  /** Of the team, in the order in which they were picked. */
  players: readonly FantasyPlayer[];
  /**
   * Just the two multipliers are read from these.
   */
  rules: FantasyTeamRules;
  /**
   * Looked up with a player's teamShortName to get the 0 or 1 that tells the avatar which side he
   * is on.
   */
  sideOrder: readonly string[];
  /**
   * Null equals no pid, so no row is marked. Nothing in this step compares it with viceCaptainId:
   * the same pid in both would fill both marks of one row, so keeping them apart is up to whoever
   * holds the choice.
   */
  captainId: string | null;
  viceCaptainId: string | null;
  onCaptain: (pid: string) => void;
  onViceCaptain: (pid: string) => void;
}

/**
 * Widths before scaling. Heads and the cells of a row both put them through rs, so change them
 * here and not in one of the two places, or the heads drift away from their columns.
 */
const FIGURE_WIDTH = 52;
const MARK_WIDTH = 56;

/** Names the two whose points count more. */
export function FantasyCaptainStep({
  players,
  rules,
  sideOrder,
  captainId,
  viceCaptainId,
  onCaptain,
  onViceCaptain,
}: Props) {
  const { t } = useTranslation();
  // The rates are taken out of rules here so that each row gets two plain numbers, which its memo
  // can compare by value.
  const { captainMultiplier, viceCaptainMultiplier } = rules;
  return (
    <Box gap="space3" paddingVertical="space3">
      <Box flexDirection="row" gap="space2" paddingHorizontal="pageGutter">
        <Gain badge={t('fantasy.captain')} text={t('fantasy.captainGets', { rate: captainMultiplier })} />
        <Gain
          badge={t('fantasy.viceCaptain')}
          text={t('fantasy.viceGets', { rate: viceCaptainMultiplier })}
        />
      </Box>
      <Box borderTopWidth={1} borderBottomWidth={1} borderColor="borderDefault" backgroundColor="surfaceCard">
        <Heads />
        {players.map((player) => (
          <PlayerRow
            key={player.pid}
            player={player}
            side={fantasySideIndex(sideOrder, player.teamShortName)}
            captainRate={captainMultiplier}
            viceCaptainRate={viceCaptainMultiplier}
            isCaptain={player.pid === captainId}
            isViceCaptain={player.pid === viceCaptainId}
            onCaptain={onCaptain}
            onViceCaptain={onViceCaptain}
          />
        ))}
      </Box>
    </Box>
  );
}

/**
 * One of the two boxes at the top. Equal flex with minWidth 0 gives each half of the row, and a
 * long text wraps inside its half and doesn't push the other out. The badge ignores the system
 * font scale because its circle has a fixed size.
 */
function Gain({ badge, text }: { badge: string; text: string }) {
  const rs = useRs();
  return (
    <Box
      flex={1}
      minWidth={0}
      flexDirection="row"
      alignItems="center"
      gap="space2"
      padding="space2"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="md"
      backgroundColor="surfaceCard"
    >
      <Box
        width={rs(30)}
        height={rs(30)}
        alignItems="center"
        justifyContent="center"
        borderRadius="full"
        backgroundColor="brand600"
      >
        <Text variant="captionStrong" color="textOnBrand" allowFontScaling={false}>
          {badge}
        </Text>
      </Box>
      <Text variant="captionStrong" flex={1}>
        {text}
      </Text>
    </Box>
  );
}

function Heads() {
  const { t } = useTranslation();
  const rs = useRs();
  // Without a width a head takes the room that is left, as the name column does in a row; with one
  // it is scaled and centred. The points head, for example, gets rs(52), just as the figure below
  // it does.
  const head = (text: string, width?: number) => (
    <Text
      variant="note"
      {...(width === undefined ? { flex: 1 } : { width: rs(width), textAlign: 'center' as const })}
      numberOfLines={2}
    >
      {text}
    </Text>
  );
  // The side padding has to stay the same as in PlayerRow (space3), since the fixed columns are
  // placed from the right edge inwards.
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      paddingHorizontal="space3"
      paddingVertical="space2"
      backgroundColor="surfaceInput"
    >
      {head(t('fantasy.colType'))}
      {head(t('fantasy.colPoints'), FIGURE_WIDTH)}
      {head(t('fantasy.colCaptainBy'), MARK_WIDTH)}
      {head(t('fantasy.colViceBy'), MARK_WIDTH)}
    </Box>
  );
}

/**
 * A row is told whether it is chosen, not who is. When the captain moves from one player to
 * another, isCaptain changes for those two rows alone, and the others keep equal props.
 */
interface RowProps extends Pick<Props, 'onCaptain' | 'onViceCaptain'> {
  player: FantasyPlayer;
  side: 0 | 1;
  captainRate: number;
  viceCaptainRate: number;
  isCaptain: boolean;
  isViceCaptain: boolean;
}

/**
 * The memo compares props shallowly, so it saves work only while the parent hands down the same
 * player objects and the same two callbacks. The arrow functions for the marks are made inside the
 * row and don't disturb that.
 */
const PlayerRow = memo(function PlayerRow(props: RowProps) {
  const { player, side, captainRate, viceCaptainRate, isCaptain, isViceCaptain } = props;
  // A share that is undefined is shown as 0%. The default does not step in for null.
  const { pid, fullName, captainByPct = 0, viceCaptainByPct = 0 } = player;
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box
      role="group"
      aria-label={fullName}
      flexDirection="row"
      alignItems="center"
      minHeight={rs(68)}
      paddingHorizontal="space3"
      borderTopWidth={1}
      borderColor="borderDefault"
      backgroundColor={isCaptain || isViceCaptain ? 'brand50' : 'surfaceCard'}
    >
      <Box flex={1} minWidth={0} flexDirection="row" alignItems="center" gap="space3">
        <FantasyPlayerAvatar
          imageUrl={player.imageUrl}
          side={side}
          size={40}
          teamCode={player.teamShortName}
        />
        <Box flex={1} minWidth={0}>
          <Text variant="labelStrong" {...LETTER_ROOM} numberOfLines={1}>
            {fullName}
          </Text>
          <Text variant="meta">{t(ROLE_KEY[player.role])}</Text>
        </Box>
      </Box>
      <Text
        variant="labelStrong"
        width={rs(FIGURE_WIDTH)}
        textAlign="center"
        numberOfLines={1}
        fontVariant={['tabular-nums']}
      >
        {formatFantasyPoints(player.avgPoints)}
      </Text>
      <Mark
        letter={t('fantasy.captain')}
        rate={captainRate}
        share={captainByPct}
        chosen={isCaptain}
        onPress={() => props.onCaptain(pid)}
      />
      <Mark
        letter={t('fantasy.viceCaptain')}
        rate={viceCaptainRate}
        share={viceCaptainByPct}
        chosen={isViceCaptain}
        onPress={() => props.onViceCaptain(pid)}
      />
    </Box>
  );
});

interface MarkProps {
  letter: string;
  /**
   * Takes the place of the letter once the mark is chosen: a rate of 2 reads 2x.
   */
  rate: number;
  /** Of those who chose the player for it, in per cent. */
  share: number;
  chosen: boolean;
  onPress: () => void;
}

/**
 * The spoken name stays the letter whether or not the mark is chosen, while the circle changes to
 * the rate; the chosen state is passed on separately through pressedState. A press on a mark that
 * is already chosen calls onPress again, so the receiver has to cope with the same pid twice.
 */
function Mark({ letter, rate, share, chosen, onPress }: MarkProps) {
  const rs = useRs();
  return (
    <Pressable
      role="button"
      aria-label={letter}
      {...pressedState(chosen)}
      onPress={onPress}
      style={(state) => [{ width: rs(MARK_WIDTH) }, MARK, pressedStyle(state)]}
    >
      <Box
        width={rs(36)}
        height={rs(36)}
        alignItems="center"
        justifyContent="center"
        borderRadius="full"
        borderWidth={1.5}
        borderColor={chosen ? 'brand600' : 'borderStrong'}
        backgroundColor={chosen ? 'brand600' : 'surfaceCard'}
      >
        <Text
          variant="captionStrong"
          color={chosen ? 'textOnBrand' : 'textSecondary'}
          allowFontScaling={false}
        >
          {chosen ? `${rate}x` : letter}
        </Text>
      </Box>
      <Text variant="footnote" numberOfLines={1} fontVariant={['tabular-nums']}>
        {share}%
      </Text>
    </Pressable>
  );
}

/**
 * The part of the style that never changes, kept outside the component so that it is not built
 * anew at each render. In the style array pressedStyle comes after it and wins where both set the
 * same property.
 */
const MARK = { alignItems: 'center', justifyContent: 'center', gap: 2, paddingVertical: 4 } as const;
