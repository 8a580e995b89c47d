/** The colours of ranks and medals, for the list as well as for a podium and a distribution. */
import { colorWithAlpha } from '@/theme/colorWithAlpha';
import type { ThemeColors } from '@/theme/palette';
import type { ThemeMode } from '@/theme/theme';

/**
 * Only the colors are asked for, so the whole theme from useTheme can be handed in, as RankTag
 * does.
 */
type Themed = { colors: ThemeColors };
export type PodiumTier = 'gold' | 'silver' | 'bronze';

/**
 * Colours ready for a style, not token names. A border of exactly 'transparent' makes RankTag
 * leave the edge out.
 */
export interface RankTagStyle {
  bg: string;
  fg: string;
  border: string;
}

/** A medal wins over the mark of the user's own row. */
export function getRankTagStyle(
  { colors }: Themed,
  rank: number | null,
  isYou: boolean,
  isDark: boolean,
): RankTagStyle {
  // The checks below run from the strongest claim to the weakest. Rank 2 with isYou set gets
  // silver; a rank of null matches no medal and goes on to isYou, then to the tag of the mode.
  const plain = (bg: string, fg: string) => ({ bg, fg, border: 'transparent' });
  if (rank === 1) return plain(colors.medalGold24k, colors.medalGoldDarkText);
  if (rank === 2) return plain(colors.medalSilverMetallic, colors.medalSilverDarkText);
  if (rank === 3) return plain(colors.medalBronzeMetallic, colors.medalBronzeLightText);
  if (isYou) return plain(isDark ? colors.rankChipYouBg : colors.brand500, colors.textOnBrand);
  if (!isDark) return plain(colors.neutral100, colors.textSecondary);
  // The only case with a visible edge, which RankTag draws on the left and below.
  return { bg: colors.rankChipDarkBg, fg: colors.rankChipDarkText, border: 'rgba(255, 255, 255, 0.1)' };
}

/**
 * Any rank but 1 and 2 gives bronze, 7 as well, so it is the caller who decides who stands on the
 * podium.
 */
export function podiumTierForRank(rank: number): PodiumTier {
  if (rank === 1) return 'gold';
  return rank === 2 ? 'silver' : 'bronze';
}

/**
 * Puts the token names together from the tier: gold reads medalGoldHi, medalGoldLo and so on. The
 * as const keeps the literal names, so that the compiler checks each key against ThemeColors;
 * another tier needs all five tokens in the palette.
 */
export function medalTokens({ colors }: Themed, tier: PodiumTier) {
  const metal = ({ gold: 'Gold', silver: 'Silver', bronze: 'Bronze' } as const)[tier];
  return {
    hi: colors[`medal${metal}Hi`],
    lo: colors[`medal${metal}Lo`],
    ring: colors[`medal${metal}Ring`],
    tint: colors[`medal${metal}Tint`],
    text: colors[`medal${metal}Text`],
  };
}

/**
 * Gold and bronze take ring, glow and badge edge from the colour of their block. Silver uses
 * neutrals instead: in dark mode its block moves to neutral300, while ring and glow stay at
 * neutral400.
 */
export function podiumTierStyle({ colors }: Themed, tier: PodiumTier, mode: ThemeMode) {
  const dark = mode === 'dark';
  const { warning50, warning500, warning700, neutral100, neutral300, neutral400, neutral500 } = colors;
  const block = { gold: warning500, silver: dark ? neutral300 : neutral400, bronze: warning700 }[tier];
  const silver = tier === 'silver';
  return {
    blockBackground: block,
    blockBorder: silver ? (dark ? neutral400 : neutral500) : warning700,
    avatarRing: silver ? neutral400 : block,
    rankLabel: dark ? colors[tier === 'gold' ? 'neutral950' : 'neutral900'] : colors.textOnBrand,
    glowColor: silver ? neutral400 : block,
    badgeBackground: silver ? neutral100 : warning50,
    badgeBorder: silver ? neutral300 : block,
    badgeText: silver ? colors.neutral700 : warning700,
  };
}

/**
 * Only silver depends on the mode; gold and bronze look up the same token in both.
 */
export function podiumTierAccent({ colors }: Themed, tier: PodiumTier, mode: ThemeMode) {
  const silver = mode === 'dark' ? colors.neutral500 : colors.neutral300;
  return { ring: { gold: colors.warning500, silver, bronze: colors.warning700 }[tier] };
}

/**
 * Takes a mode like the functions around it, though both modes give the same tokens.
 */
export const podiumStageColors = ({ colors }: Themed, _mode: ThemeMode) => ({
  bar: colors.brand600,
  rankLabel: colors.textOnBrand,
});

/**
 * The gradient runs the other way in dark mode: from secondary100 to neutral100, against
 * neutral100 to secondary100 in light. Bars and decoration are see-through shades of textOnMedia
 * in the dark and plain tokens in light.
 */
export function rankCardGradient({ colors }: Themed, mode: ThemeMode) {
  const { neutral100, secondary50, secondary100, textOnMedia } = colors;
  if (mode === 'dark')
    return {
      start: secondary100,
      mid: secondary50,
      end: neutral100,
      foreground: colors.neutral900,
      histogramActive: colorWithAlpha(textOnMedia, 0.92),
      histogramMuted: colorWithAlpha(textOnMedia, 0.16),
      decorStroke: colorWithAlpha(textOnMedia, 0.14),
    };
  return {
    start: neutral100,
    mid: secondary50,
    end: secondary100,
    foreground: colors.textPrimary,
    histogramActive: colors.brand500,
    histogramMuted: colors.neutral200,
    decorStroke: colors.borderDefault,
  };
}

/**
 * The mode counts only for the label of an active badge.
 */
export function listRankBadge({ colors }: Themed, mode: ThemeMode, active: boolean) {
  if (!active) return { backgroundColor: colors.neutral100, labelColor: colors.neutral500 };
  const labelColor = mode === 'dark' ? colors.secondary600 : colors.secondary700;
  return { backgroundColor: colors.secondary50, labelColor };
}

export const accuracyPillColors = ({ colors }: Themed, mode: ThemeMode) => ({
  backgroundColor: colors.yes50,
  labelColor: mode === 'dark' ? colors.yes500 : colors.yes700,
});

export const youRowTint = ({ colors }: Themed, mode: ThemeMode) =>
  mode === 'dark' ? colors.neutral100 : colors.neutral50;

export const rankCardShadowOpacity = (mode: ThemeMode) => (mode === 'dark' ? 0.35 : 0.12);
