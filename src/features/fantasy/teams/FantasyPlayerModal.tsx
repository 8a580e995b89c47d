/*
 * Shows a dialog about one player: face, role, side, points and credits, plus a banner if they
 * lead the team. The caller owns the state, and the dialog is visible exactly while the player
 * isn't null. Every way out calls onClose, be it the backdrop, the close button, the system's
 * request or the button that leads to the player's page. Card is mounted just while there is a
 * player, so it has no null to deal with.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';

import { fantasyPlayerHref } from '@/navigation/fantasyLinks';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';
import { Dialog } from '@/ui/sheets/Dialog';

import { formatFantasyCredits, formatFantasyPoints } from '../data/format';
import type { FantasyPlayer, FantasyTeamRules } from '../data/players';
import { displayPoints, fantasyCredit, fantasySideIndex } from '../data/teamRules';
import { FantasyPlayerAvatar } from '../kit/FantasyPlayerAvatar';
import { PITCH_KEY } from '../kit/roleKeys';

interface Props {
  /** Null while none is shown. */
  player: FantasyPlayer | null;
  /**
   * Has to set the caller's player to null, as nothing in here can hide the dialog.
   */
  onClose: () => void;
  /**
   * Needed for the link to the player's page, which takes the match as well as the pid.
   */
  cricketMatchId: string;
  sideOrder: readonly string[];
  /**
   * Compared with the player's pid to find the badge; null for a team without a captain.
   */
  captainPid: string | null;
  viceCaptainPid: string | null;
  /**
   * Source of the multipliers. When missing, 2 and 1.5 stand in for them.
   */
  rules?: FantasyTeamRules;
}

/** What one player brings to a team. */
export function FantasyPlayerModal({ player, onClose, ...team }: Props) {
  return (
    <Dialog transparent animationType="fade" visible={player !== null} onRequestClose={onClose}>
      {player && <Card player={player} onClose={onClose} {...team} />}
    </Dialog>
  );
}

/**
 * Wording and colours of the banner, keyed by badge. The figure at the banner's right end isn't
 * taken from here but from the multiplier worked out in Card.
 */
const LEADERS = {
  C: { text: '👑 Captain (2x Points)', fill: 'warning50', ink: 'warning700' },
  VC: { text: '⚡ Vice-Captain (1.5x Points)', fill: 'brand50', ink: 'brand700' },
} as const;

/**
 * The backdrop is a pressable laid under the panel, so a press beside the panel closes the dialog
 * and one on it does not. It is hidden from screen readers and the tab order, where the labelled
 * close button does its job.
 */
function Card({
  player,
  onClose,
  cricketMatchId,
  sideOrder,
  captainPid,
  viceCaptainPid,
  rules,
}: Props & { player: FantasyPlayer }) {
  const { t } = useTranslation();
  const rs = useRs();
  const { push } = useNavigationGuard();
  const { pid, fullName, teamShortName, role, imageUrl, points } = player;
  // The captain is checked first, in the same order as on the pitch, so both places show the same
  // badge.
  const badge = pid === captainPid ? 'C' : pid === viceCaptainPid ? 'VC' : null;
  // Uses ??, so a missing rule falls back to the default while a multiplier of 0 would be kept.
  const multipliers = { C: rules?.captainMultiplier ?? 2, VC: rules?.viceCaptainMultiplier ?? 1.5 };
  // Stays 1 for a player without a post, which also drops the note under the points. A captain
  // with 40 points and a multiplier of 2 gets the note (40 × 2).
  const multiplier = badge ? multipliers[badge] : 1;
  // With rules, displayPoints works out the figure from the raw points and both posts, so the
  // large number can differ from the points in the note below it.
  const counted = rules ? displayPoints(points, pid, captainPid, viceCaptainPid, rules) : points;
  return (
    <Box flex={1} alignItems="center" justifyContent="center" padding="space5">
      <Pressable
        aria-hidden
        tabIndex={-1}
        onPress={onClose}
        style={[StyleSheet.absoluteFill, { backgroundColor: 'rgba(0, 0, 0, 0.7)' }]}
      />
      <Box
        width="100%"
        gap="space4"
        padding="space4"
        borderRadius="xl"
        backgroundColor="surfaceCard"
        style={{ maxWidth: rs(360) }}
      >
        <Box flexDirection="row" alignItems="center" justifyContent="space-between">
          <Text variant="h3" role="heading">
            {t('fantasy.playerInfo')}
          </Text>
          <Pressable role="button" aria-label={t('common.close')} hitSlop={8} onPress={onClose}>
            <Box padding="space2" borderRadius="full" backgroundColor="surfaceInput">
              <Icon name="close" size={rs(16)} />
            </Box>
          </Pressable>
        </Box>
        <Box flexDirection="row" alignItems="center" gap="space4">
          <FantasyPlayerAvatar
            imageUrl={imageUrl}
            side={fantasySideIndex(sideOrder, teamShortName)}
            size={58}
            badge={badge}
            teamCode={teamShortName}
          />
          <Box flex={1} minWidth={0} gap="space1">
            <Text variant="bodyStrong" {...LETTER_ROOM} numberOfLines={2}>
              {fullName}
            </Text>
            <Box flexDirection="row" alignItems="center" gap="space2">
              <Box paddingHorizontal="space2" borderRadius="full" backgroundColor="surfaceInput">
                <Text variant="meta" {...LETTER_ROOM}>
                  {t(PITCH_KEY[role])}
                </Text>
              </Box>
              <Text variant="caption" color="textSecondary">
                {teamShortName}
              </Text>
            </Box>
          </Box>
        </Box>
        {badge && (
          <Box
            flexDirection="row"
            justifyContent="space-between"
            gap="space2"
            paddingHorizontal="space3"
            paddingVertical="space2"
            borderRadius="md"
            backgroundColor={LEADERS[badge].fill}
          >
            <Text variant="captionStrong" color={LEADERS[badge].ink} flexShrink={1}>
              {LEADERS[badge].text}
            </Text>
            <Text variant="captionStrong" color={LEADERS[badge].ink}>
              {`${multiplier}×`}
            </Text>
          </Box>
        )}
        <Box flexDirection="row" gap="space3">
          <Figure
            label={t('fantasy.points', { points: '' }).trim() || 'Points'}
            value={formatFantasyPoints(counted)}
            note={multiplier > 1 ? `(${points} × ${multiplier})` : null}
          />
          <Figure
            label={t('fantasy.creditsLabel')}
            value={formatFantasyCredits(fantasyCredit(player.credit))}
            note="Credits"
          />
        </Box>
        <Button
          title={t('fantasy.playerInfo')}
          onPress={() => {
            // Navigating doesn't clear the caller's player, and the dialog would stay open over
            // the screen that is pushed. That's why it is closed here as well.
            onClose();
            push(fantasyPlayerHref(cricketMatchId, pid));
          }}
        />
      </Box>
    </Box>
  );
}

/**
 * A labelled number with an optional small line below. Null leaves that line out, as for the
 * points of a player without a multiplier. Both figures flex alike and so share the width equally.
 */
const Figure = ({ label, value, note }: { label: string; value: string; note: string | null }) => (
  <Box flex={1} alignItems="center" padding="space3" borderRadius="lg" backgroundColor="surfaceInput">
    <Text variant="caption" color="textSecondary">
      {label}
    </Text>
    <Text variant="h2" fontVariant={['tabular-nums']}>
      {value}
    </Text>
    {note && (
      <Text variant="meta" fontVariant={['tabular-nums']}>
        {note}
      </Text>
    )}
  </Box>
);
