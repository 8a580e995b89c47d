/*
 * Draws one team as a checkbox or a radio button and reports a press without keeping the tick
 * itself. The parent owns the selection and passes it back in. Name, sides, captains and pill are
 * also joined into one spoken label, so a screen reader gets the row as a whole.
 */
import { useTranslation } from 'react-i18next';
import { Platform, Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import type { FantasyPlayer } from '../data/players';
import { fantasySideIndex, type FantasyTeamView } from '../data/teamRules';
import { FantasyPlayerAvatar } from '../kit/FantasyPlayerAvatar';

interface Props {
  label: string;
  /**
   * While this is null the row shows just its name: sides and captains are left out, and the team
   * can be ticked all the same.
   */
  view: FantasyTeamView | null;
  /**
   * Gives a player's side its index, so the rows of a list have to share one order to mark a side
   * alike.
   */
  sideOrder: readonly string[];
  selected: boolean;
  /**
   * Locks the row as well: it is dimmed, disabled and deaf to the space key, and it carries the
   * pill.
   */
  joined: boolean;
  /**
   * Changes the role, the shape of the tick and how the state is announced. That only one team is
   * chosen with 'single' is up to the parent.
   */
  selection?: 'multi' | 'single';
  /** On a team that can't be chosen. */
  joinedLabel?: string;
  onToggle: () => void;
}

/** A team that can be chosen, by its name, its sides and its captains. */
export function FantasyJoinTeamRow({
  label,
  view,
  sideOrder,
  selected,
  joined,
  selection = 'multi',
  joinedLabel,
  onToggle,
}: Props) {
  const { t } = useTranslation();
  const pill = joined ? (joinedLabel ?? t('fantasy.teamJoined')) : null;
  // Sides AAA with 6 players and BBB with 5 become "AAA 6 · BBB 5".
  const sides = view?.sides.map(({ code, count }) => `${code} ${count}`).join(' · ');
  // Gives back null or undefined for a captain who isn't known, which the filter on the label
  // drops, so no stray comma is read out.
  const named = (name: string, player: FantasyPlayer | null | undefined) =>
    player && `${name} ${player.fullName}`;
  // The pill belongs in here because the label stands in for the texts inside the row; without it
  // nobody would hear why the row is disabled.
  const spoken = [
    label,
    named(t('fantasy.captainName'), view?.captain),
    named(t('fantasy.viceCaptainName'), view?.viceCaptain),
    pill,
  ];
  const isMulti = selection === 'multi';
  // Browsers know a radio only as checked, the phone's reader as selected.
  const state =
    isMulti || Platform.OS === 'web' ? { 'aria-checked': selected } : { 'aria-selected': selected };
  return (
    <Pressable
      role={isMulti ? 'checkbox' : 'radio'}
      {...state}
      aria-label={spoken.filter(Boolean).join(', ')}
      disabled={joined}
      onPress={onToggle}
      {...(!joined && pressOnSpace(onToggle))}
    >
      <Box
        flexDirection="row"
        alignItems="center"
        gap="space3"
        padding="space3"
        borderWidth={selected ? 2 : 1}
        borderColor={selected ? 'brand600' : 'borderDefault'}
        borderRadius="lg"
        backgroundColor="surfaceCard"
      >
        <Box
          flex={1}
          minWidth={0}
          flexDirection="row"
          alignItems="center"
          gap="space3"
          opacity={joined ? 0.55 : 1}
        >
          <Tick selected={selected} round={!isMulti} />
          <Box flex={1} minWidth={0}>
            <Text variant="labelStrong" {...LETTER_ROOM} numberOfLines={1}>
              {label}
            </Text>
            {sides && (
              <Text variant="caption" color="textSecondary" numberOfLines={1}>
                {sides}
              </Text>
            )}
          </Box>
          <Leader player={view?.captain} badge="C" sideOrder={sideOrder} />
          <Leader player={view?.viceCaptain} badge="VC" sideOrder={sideOrder} />
        </Box>
        {pill && (
          <Box paddingHorizontal="space2" borderRadius="full" backgroundColor="yes50">
            <Text variant="micro" color="yes700" {...LETTER_ROOM}>
              {pill}
            </Text>
          </Box>
        )}
      </Box>
    </Pressable>
  );
}

/**
 * Drawn by hand and silent: the row around it carries the role and the state. The round form takes
 * half the width as its radius.
 */
function Tick({ selected, round }: { selected: boolean; round: boolean }) {
  const rs = useRs();
  return (
    <Box
      width={rs(20)}
      height={rs(20)}
      flexShrink={0}
      alignItems="center"
      justifyContent="center"
      borderWidth={1.5}
      borderColor={selected ? 'brand600' : 'neutral300'}
      backgroundColor={selected ? 'brand600' : 'surfaceCard'}
      style={{ borderRadius: round ? rs(10) : 5 }}
    >
      {selected && <Icon name="check" size={rs(14)} stroke={2.25} color="textOnBrand" />}
    </Box>
  );
}

interface LeaderProps {
  player: FantasyPlayer | null | undefined;
  badge: 'C' | 'VC';
  sideOrder: readonly string[];
}

/**
 * Draws nothing without a player, so the name gets the room.
 */
const Leader = ({ player, badge, sideOrder }: LeaderProps) =>
  player ? (
    <FantasyPlayerAvatar
      imageUrl={player.imageUrl}
      side={fantasySideIndex(sideOrder, player.teamShortName)}
      size={36}
      badge={badge}
    />
  ) : null;
