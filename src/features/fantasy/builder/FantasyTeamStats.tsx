/*
 * Sums up a team in a card: players per side and credits left on top, and below them the leaders
 * and the switch for the pitch's figures. All of it is derived on each render from `view` and the
 * credit cap, so the card has no state that could go stale. The points and the switch are
 * optional, so a team still being built and one that has scored can share the card.
 */
import { useTranslation } from 'react-i18next';

import { NO_FIGURE } from '@/market/money';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatFantasyCredits, formatFantasyPoints } from '../data/format';
import type { FantasyTeamRules } from '../data/players';
import { type FantasyTeamView, roundCredits } from '../data/teamRules';
import { sideColor } from '../kit/FantasyPlayerAvatar';
import { DisplayModeSwitch, type FantasyDisplayMode, TeamLeader } from '../kit/TeamPieces';

interface Props {
  view: FantasyTeamView;
  /**
   * Only `creditCap` is read from it.
   */
  rules: FantasyTeamRules;
  /**
   * Left out when undefined. A total of 0 is a figure like any other and is shown.
   */
  totalPoints?: number;
  /** What stands under the players of the pitch below. */
  displayMode?: FantasyDisplayMode;
  /**
   * Its presence decides whether the switch is drawn; without it `displayMode` has no effect here.
   * With it and no mode given, the switch stands on "points".
   */
  onToggleDisplayMode?: () => void;
}

/** The figures of a team: its sides, its credits, who leads it, and its points once there are some. */
export function FantasyTeamStats({ view, rules, totalPoints, displayMode, onToggleDisplayMode }: Props) {
  const { t } = useTranslation();
  const { sides, captain, viceCaptain } = view;
  // A cap of 100 and a team of 88 leave 12; a team of 101 shows 0 and not -1. `Math.max` passes
  // NaN on, so an unknown cost is not turned into 0 but reaches the check below and is shown as
  // `NO_FIGURE`.
  const creditsLeft = Math.max(0, roundCredits(rules.creditCap - view.credits));
  // Without a leader or a switch the lower row would be only a border and padding, so it is left
  // out as a whole. One of the three is enough to draw it.
  const hasLowerRow = Boolean(captain || viceCaptain || onToggleDisplayMode);
  return (
    <Box
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
      overflow="hidden"
    >
      <Box
        flexDirection="row"
        alignItems="center"
        justifyContent="space-between"
        gap="space2"
        padding="space3"
      >
        <Box flexDirection="row" flexWrap="wrap" flexShrink={1} alignItems="center" gap="space1">
          {sides.map(({ code, count }, side) => (
            <Pill key={code} color={sideColor(side)}>{`${code} ${count}`}</Pill>
          ))}
          <Text variant="captionStrong" color="textSecondary" fontVariant={['tabular-nums']}>
            {`(${sides.reduce((total, { count }) => total + count, 0)}/11)`}
          </Text>
        </Box>
        <Box flexDirection="row" flexShrink={0} alignItems="center" gap="space3">
          {totalPoints !== undefined && (
            <Pill color="warning700">{`⚡ ${formatFantasyPoints(totalPoints)} PTS`}</Pill>
          )}
          <Box alignItems="flex-end">
            <Text variant="note" {...LETTER_ROOM}>
              {t('fantasy.creditsLeftLabel')}
            </Text>
            <Text variant="bodyStrong" fontVariant={['tabular-nums']}>
              {Number.isNaN(creditsLeft) ? NO_FIGURE : formatFantasyCredits(creditsLeft)}
            </Text>
          </Box>
        </Box>
      </Box>
      {hasLowerRow && (
        <Box
          flexDirection="row"
          flexWrap="wrap"
          alignItems="center"
          gap="space3"
          paddingHorizontal="space3"
          paddingVertical="space2"
          borderTopWidth={1}
          borderColor="borderDefault"
        >
          {captain && <TeamLeader badge="C" player={captain} rate="(2x)" />}
          {viceCaptain && <TeamLeader badge="VC" player={viceCaptain} rate="(1.5x)" />}
          {onToggleDisplayMode && (
            <DisplayModeSwitch mode={displayMode ?? 'points'} onPress={onToggleDisplayMode} />
          )}
        </Box>
      )}
    </Box>
  );
}

/**
 * `children` is typed as one string, so callers join code and count in a template, as in "RCB 8".
 * The text colour follows from the background: the points pill on `warning700` takes the card's
 * colour, the pills of the sides take `textOnBrand`. A new background needs a look at this choice
 * too.
 */
function Pill({ color, children }: { color: 'brand600' | 'hype600' | 'warning700'; children: string }) {
  return (
    <Box paddingHorizontal="space2" paddingVertical="space1" borderRadius="full" backgroundColor={color}>
      <Text
        variant="captionStrong"
        color={color === 'warning700' ? 'surfaceCard' : 'textOnBrand'}
        numberOfLines={1}
        fontVariant={['tabular-nums']}
      >
        {children}
      </Text>
    </Box>
  );
}
