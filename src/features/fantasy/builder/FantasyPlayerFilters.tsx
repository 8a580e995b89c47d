/*
 * Draws a switch between the whole squad and the recent players, and below it a chip for all roles
 * and one for each role. It stores nothing: a press reports the wanted value, and the highlight
 * moves once the parent passes that value back in.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { pressedState } from '@/ui/buttons/pressedState';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { FANTASY_ROLES, type FantasyRole } from '../data/players';
import type { RoleCounts } from '../data/teamRules';
import { FantasyChip, FantasyChipRow } from '../kit/FantasyChip';
import { ROLE_KEY } from '../kit/roleKeys';
import type { RecentKind } from './playerPool';

interface Props {
  recentOnly: boolean;
  /**
   * Changes the wording of the second segment, not what a press on it reports.
   */
  kind: RecentKind;
  /** Null for all of them. */
  role: FantasyRole | null;
  /** Of the players picked. */
  roleCounts: RoleCounts;
  /**
   * Gets the value wanted, not a toggle, so pressing the active segment again reports the same
   * value.
   */
  onRecentOnly: (recentOnly: boolean) => void;
  /**
   * The chip for all roles sends null. Pressing the active role again sends that role once more
   * and does not clear it.
   */
  onRole: (role: FantasyRole | null) => void;
}

/**
 * The number on a role's chip counts the team, not the rows in the list: with three players of a
 * role picked it ends in (3), whichever filter is on.
 */
export function FantasyPlayerFilters({ recentOnly, kind, role, roleCounts, onRecentOnly, onRole }: Props) {
  const { t } = useTranslation();
  // Any kind but playingXi gets the wording about the last match.
  const recentLabel = t(kind === 'playingXi' ? 'fantasy.playingXi' : 'fantasy.playedLastMatch');
  return (
    <Box>
      <Box flexDirection="row" borderRadius="full" backgroundColor="surfaceInput">
        <Segment label={t('fantasy.squad')} active={!recentOnly} onPress={() => onRecentOnly(false)} />
        <Segment label={recentLabel} active={recentOnly} onPress={() => onRecentOnly(true)} />
      </Box>
      <FantasyChipRow>
        <FantasyChip
          compact
          label={t('fantasy.allRoles')}
          active={role === null}
          onPress={() => onRole(null)}
        />
        {FANTASY_ROLES.map((one) => (
          <FantasyChip
            key={one}
            compact
            label={`${t(ROLE_KEY[one])} (${roleCounts[one]})`}
            active={role === one}
            onPress={() => onRole(one)}
          />
        ))}
      </FantasyChipRow>
    </Box>
  );
}

interface SegmentProps {
  label: string;
  active: boolean;
  onPress: () => void;
}

/**
 * Both segments share the width equally, and minWidth 0 lets a long label be cut to one line where
 * it would otherwise widen its half.
 */
function Segment({ label, active, onPress }: SegmentProps) {
  const rs = useRs();
  return (
    <Pressable
      role="button"
      {...pressedState(active)}
      hitSlop={4}
      onPress={onPress}
      style={{ flex: 1, minWidth: 0 }}
    >
      <Box
        minHeight={rs(36)}
        alignItems="center"
        justifyContent="center"
        paddingHorizontal="space2"
        borderRadius="full"
        backgroundColor={active ? 'brand600' : 'transparent'}
      >
        <Text
          variant="labelStrong"
          color={active ? 'textOnBrand' : 'textSecondary'}
          {...LETTER_ROOM}
          numberOfLines={1}
        >
          {label}
        </Text>
      </Box>
    </Pressable>
  );
}
