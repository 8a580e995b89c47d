/*
 * Draws one player as a tile with two press areas side by side, one to open his details and one to
 * take him in or out. Selected and addable come from outside and together decide the look and
 * whether the second area works. A player who can be neither added nor removed is dimmed, yet his
 * details still open. Both callbacks take the pid, so one pair of functions can serve a whole list
 * and the memo is not defeated by a new function for each tile.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { tellTurn } from '@/ui/doubleTap';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatFantasyCredits, formatFantasyPoints } from '../data/format';
import type { FantasyPlayer } from '../data/players';
import { fantasyCredit, fantasyShortName } from '../data/teamRules';
import { FantasyPlayerAvatar } from '../kit/FantasyPlayerAvatar';
import { pressedStyle } from '../kit/pressedStyle';
import { ROLE_KEY } from '../kit/roleKeys';

interface Props {
  player: FantasyPlayer;
  /** Which of the two colours the player's side has. */
  side: 0 | 1;
  selected: boolean;
  /**
   * Matters only while the player is not selected, as a selected one can be taken out regardless.
   */
  addable: boolean;
  onToggle: (pid: string) => void;
  onOpen: (pid: string) => void;
}

/**
 * Opacity of the whole tile, the part that still opens included.
 */
const DIM = 0.45;

/** A player of the pool: the left part tells more, the button at the right takes him in or out. */
export const FantasyPlayerTile = memo(function FantasyPlayerTile(props: Props) {
  const { player, side, selected, addable, onToggle, onOpen } = props;
  const { t } = useTranslation();
  const rs = useRs();
  const { pid, fullName, selectedByPct, announcedXi, playedLastMatch } = player;
  const role = t(ROLE_KEY[player.role]);
  const points = formatFantasyPoints(player.avgPoints);
  const credits = formatFantasyCredits(fantasyCredit(player.credit));
  // An announced place outweighs the last match: with both true the text is the one for playing.
  // The empty string does two jobs, as it drops out of the spoken label and keeps the role in its
  // plain colour.
  const form = announcedXi ? t('fantasy.playing') : playedLastMatch ? t('fantasy.playedLastMatch') : '';
  // The spoken version of the left part. It uses the full name where the tile shows a short one,
  // and names the figures that the tile shows bare. Empty parts are filtered out before joining,
  // so a player without form leaves no trailing comma.
  const label = [
    fullName,
    player.teamShortName,
    role,
    t('fantasy.selectedBy', { pct: selectedByPct }),
    `${t('fantasy.avgPtsLabel')} ${points}`,
    `${t('fantasy.creditsLabel')} ${credits}`,
    form,
  ];

  // Reached only while the button is live, because the Pressable is disabled otherwise; onToggle
  // is therefore not called for a player who is out of the team and can't be added.
  const toggle = () => {
    tellTurn();
    onToggle(pid);
  };
  // Selected has to count here, or a full team could not be changed: a picked player with addable
  // false keeps an opacity of 1 and a working button, while one that is neither gets 0.45 and a
  // button that does nothing.
  const isLive = selected || addable;
  return (
    <Box
      flexDirection="row"
      alignItems="stretch"
      minHeight={rs(56)}
      borderWidth={1}
      borderRadius="md"
      borderColor={selected ? 'brand600' : 'borderDefault'}
      backgroundColor={selected ? 'brand50' : 'surfaceCard'}
      opacity={isLive ? 1 : DIM}
    >
      <Pressable
        role="button"
        aria-label={label.filter(Boolean).join(', ')}
        onPress={() => onOpen(pid)}
        style={(state) => [OPENS, pressedStyle(state)]}
      >
        <Box alignItems="center" paddingLeft="space1" style={FACE}>
          <FantasyPlayerAvatar imageUrl={player.imageUrl} side={side} size={32} />
          <Text variant="microStrong" color={form ? 'yes700' : 'textSecondary'} {...LETTER_ROOM}>
            {role}
          </Text>
        </Box>
        <Box flex={1} minWidth={0} gap="space1" paddingLeft="space1">
          <Text variant="captionStrong" {...LETTER_ROOM} numberOfLines={1}>
            {fantasyShortName(fullName)}
          </Text>
          <Box flexDirection="row" alignItems="center" gap="space1">
            <Text variant="footnote" flex={1} numberOfLines={1} fontVariant={['tabular-nums']}>
              {formatFantasyPoints(selectedByPct)}% · {credits}
            </Text>
            <Text variant="microStrong" flexShrink={0} fontVariant={['tabular-nums']}>
              {points}
            </Text>
          </Box>
        </Box>
      </Pressable>
      <Pressable
        role="button"
        aria-label={t(selected ? 'fantasy.removePlayer' : 'fantasy.addPlayer', { name: fullName })}
        aria-disabled={!isLive}
        disabled={!isLive}
        hitSlop={4}
        onPress={toggle}
        style={(state) => [{ width: rs(36) }, TOGGLES, pressedStyle(state)]}
      >
        <Box
          width={rs(24)}
          height={rs(24)}
          alignItems="center"
          justifyContent="center"
          borderRadius="full"
          borderWidth={1.5}
          borderColor={selected ? 'brand600' : 'yes500'}
          backgroundColor={selected ? 'brand600' : 'transparent'}
        >
          <Icon
            name={selected ? 'check' : 'plus'}
            size={rs(14)}
            stroke={2.5}
            color={selected ? 'textOnBrand' : 'yes700'}
          />
        </Box>
      </Pressable>
    </Box>
  );
});

/**
 * Takes the width that the button leaves. Without minWidth 0 a long name would push the button out
 * of the tile and not be cut short.
 */
const OPENS = { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center' } as const;
/**
 * Between the avatar and the role below it, and not scaled by rs.
 */
const FACE = { gap: 2 };
/** As tall as the tile, so that a thumb in a hurry finds it. */
const TOGGLES = { alignItems: 'center', justifyContent: 'center' } as const;
