/*
 * Draws a saved team as a card: label and side counts on a pitch, captain and vice-captain below
 * them, and a count for each role at the bottom. All figures come ready-made in the view; nothing
 * is counted here. The eye button, the pitch and the role strip all lead to the same preview,
 * while edit and clone are separate buttons for teams that aren't locked. Screen readers get the
 * whole make-up from one label on the pitch, so the strip is hidden from them.
 */
import type { TFunction } from 'i18next';
import { memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { FANTASY_ROLES, type FantasyPlayer } from '../data/players';
import {
  fantasyShortName,
  fantasySideIndex,
  type FantasyTeam,
  type FantasyTeamView,
} from '../data/teamRules';
import { FantasyPitchBackdrop } from '../kit/FantasyPitchBackdrop';
import { FantasyPlayerAvatar, sideColor } from '../kit/FantasyPlayerAvatar';
import { pressedStyle } from '../kit/pressedStyle';
import { ROLE_KEY } from '../kit/roleKeys';

/** Told which team is meant, so that all cards of a list can share one function. */
type TeamAction = (teamNo: string) => void;

interface Props {
  team: Pick<FantasyTeam, 'teamNo' | 'label'>;
  /**
   * Its sides are coloured by their position in the list, and the leaders' avatars by their
   * position in sideOrder. Both must name the sides in the same order for the colours to agree.
   */
  view: FantasyTeamView;
  sideOrder: readonly string[];
  /** The team can only be looked at. */
  locked: boolean;
  onPreview: TeamAction;
  /**
   * Left out where editing isn't offered; the button then disappears, it isn't just disabled. The
   * same holds for onClone.
   */
  onEdit?: TeamAction;
  onClone?: TeamAction;
}

/** A saved team: its leaders on the pitch, and how it is made up. */
export const FantasyTeamCard = memo(function FantasyTeamCard({
  team,
  view,
  sideOrder,
  locked,
  onPreview,
  onEdit,
  onClone,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // Binds the team number once for the three places that open the preview.
  const preview = () => onPreview(team.teamNo);
  return (
    <Box
      overflow="hidden"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
    >
      <Box>
        <FantasyPitchBackdrop />
        <Box flexDirection="row" alignItems="flex-start" gap="space2" padding="space3" paddingBottom="space2">
          <Box flex={1} minWidth={0} flexDirection="row" flexWrap="wrap" gap="space1">
            <Pill>{team.label}</Pill>
            {view.sides.map(({ code, count }, side) => (
              <Pill key={code} dot={sideColor(side)}>
                {`${code} ${count}`}
              </Pill>
            ))}
          </Box>
          <RoundButton icon="eye" label={t('fantasy.previewTeam')} onPress={preview} />
          {!locked && onEdit && (
            <RoundButton icon="edit" label={t('fantasy.editTeam')} onPress={() => onEdit(team.teamNo)} />
          )}
          {!locked && onClone && (
            <RoundButton icon="copy" label={t('fantasy.cloneTeam')} onPress={() => onClone(team.teamNo)} />
          )}
        </Box>
        <Pressable
          role="button"
          aria-label={describeTeam(team.label, view, t)}
          onPress={preview}
          style={pressedStyle}
        >
          <Box
            flexDirection="row"
            justifyContent="space-evenly"
            paddingTop="space2"
            paddingBottom="space3"
            minHeight={rs(96)}
          >
            <Leader player={view.captain} badge="C" sideOrder={sideOrder} />
            <Leader player={view.viceCaptain} badge="VC" sideOrder={sideOrder} />
          </Box>
        </Pressable>
      </Box>
      {/* Readers have heard it all above. */}
      <Pressable aria-hidden focusable={false} tabIndex={-1} onPress={preview} style={pressedStyle}>
        <Box flexDirection="row" paddingVertical="space2">
          {FANTASY_ROLES.map((role) => (
            <Box key={role} flex={1} minWidth={0} alignItems="center">
              <Text variant="meta" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
                {t(ROLE_KEY[role])}
              </Text>
              <Text variant="labelBold" color="textPrimary" fontVariant={['tabular-nums']}>
                {view.roleCounts[role]}
              </Text>
            </Box>
          ))}
        </Box>
      </Pressable>
    </Box>
  );
});

/**
 * Builds the sentence read for the pitch, in the order label, action, sides, roles. With label
 * "T1" and sides AAA 6 and BBB 5 it starts with "T1", then the preview text, then "AAA 6, BBB 5",
 * and ends with each role's name and count. It has to cover what the hidden role strip shows, so a
 * figure added there belongs here as well.
 */
function describeTeam(label: string, { sides, roleCounts }: FantasyTeamView, t: TFunction): string {
  return [
    label,
    t('fantasy.previewTeam'),
    ...sides.map(({ code, count }) => `${code} ${count}`),
    ...FANTASY_ROLES.map((role) => `${t(ROLE_KEY[role])} ${roleCounts[role]}`),
  ].join(', ');
}

/**
 * The dot is drawn only if a colour is passed, so the team's label goes without one and the sides
 * have theirs. A long text is cut to one line within the pill and doesn't push it beyond its
 * parent's width.
 */
function Pill({ dot, children }: { dot?: ReturnType<typeof sideColor>; children: ReactNode }) {
  const rs = useRs();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space1"
      maxWidth="100%"
      minHeight={rs(24)}
      paddingHorizontal="space2"
      borderRadius="full"
      backgroundColor="surfaceCard"
    >
      {dot && <Box width={rs(6)} height={rs(6)} borderRadius="full" backgroundColor={dot} />}
      <Text
        variant="captionStrong"
        color="textPrimary"
        flexShrink={1}
        {...LETTER_ROOM}
        numberOfLines={1}
        fontVariant={['tabular-nums']}
      >
        {children}
      </Text>
    </Box>
  );
}

/**
 * The icon alone says nothing to a screen reader, so the label is required. The visible circle is
 * smaller than the area that reacts, which hitSlop widens by 6 on each side.
 */
function RoundButton({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) {
  const rs = useRs();
  return (
    <Pressable role="button" aria-label={label} hitSlop={6} onPress={onPress} style={pressedStyle}>
      <Reach />
      <Box
        width={rs(32)}
        height={rs(32)}
        alignItems="center"
        justifyContent="center"
        borderRadius="full"
        backgroundColor="surfaceCard"
      >
        <Icon name={icon} size={rs(16)} color="textPrimary" />
      </Box>
    </Pressable>
  );
}

interface LeaderProps {
  /**
   * Null when the view has no such player, for instance in a team whose leader couldn't be found.
   */
  player: FantasyPlayer | null;
  badge: 'C' | 'VC';
  sideOrder: readonly string[];
}

/**
 * Returns nothing for a missing player, and the evenly spaced row then centres the other leader.
 * Each is held to 45% of the width, so two long names fit side by side and are cut rather than
 * overlapping.
 */
function Leader({ player, badge, sideOrder }: LeaderProps) {
  if (!player) return null;
  return (
    <Box alignItems="center" gap="space1" maxWidth="45%">
      <FantasyPlayerAvatar
        imageUrl={player.imageUrl}
        side={fantasySideIndex(sideOrder, player.teamShortName)}
        size={52}
        badge={badge}
      />
      <Box maxWidth="100%" paddingHorizontal="space2" borderRadius="sm" backgroundColor="overlayScrim">
        <Text variant="captionStrong" color="textOnMedia" {...LETTER_ROOM} numberOfLines={1}>
          {fantasyShortName(player.fullName)}
        </Text>
      </Box>
    </Box>
  );
}
