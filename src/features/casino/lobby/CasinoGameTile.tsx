/*
 * Draws one game of the lobby as a pressable tile, with its picture and a half-clear caption band
 * at the bottom. The caption is made by useTileCaption from the game and its entry, and is used
 * for both the visible text and the accessibility label. A press opens the game's table through
 * the navigation guard.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import type { CasinoGame } from '@/market/identity';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { gameTableHref } from '@/navigation/links';
import { colorWithAlpha } from '@/theme/colorWithAlpha';
import { mediaScrimBase } from '@/theme/mediaColors';
import { useTheme } from '@/theme/theme';
import { gameThumbnail } from '@/ui/badges/casinoThumbnail';
import { usePressScale } from '@/ui/buttons/pressFeedback';
import { Picture } from '@/ui/Picture';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { CasinoLobbyEntry } from './lobbyEntry';
import { useTileCaption } from './useTileCaption';

/** Width to height. */
export const TILE_SHAPE = 0.75;

/**
 * Made once, outside the component: made while rendering, it would be a new type each time, and
 * React would mount the tile again.
 */
const AnimatedPressable = Animated.createAnimatedComponent(Pressable);
/**
 * The alpha is in the colour and not in an opacity on the band, which would fade the caption too.
 */
const BAND = { backgroundColor: colorWithAlpha(mediaScrimBase, 0.55) };

interface Props {
  game: CasinoGame;
  entry: CasinoLobbyEntry;
  width: number;
}

/** A game of the lobby, and what goes on at its table. */
export function CasinoGameTile({ game, entry, width }: Props) {
  const { t } = useTranslation();
  const { colors, borderRadii } = useTheme();
  const { push } = useNavigationGuard();
  // The animated style is taken out to join the style list; the rest is spread on the pressable.
  const { animatedStyle, ...press } = usePressScale();
  const caption = useTileCaption(game, entry);
  return (
    <AnimatedPressable
      role="button"
      aria-label={`${entry.displayName ?? t(game.titleKey)}. ${caption}`}
      onPress={() => push(gameTableHref(game))}
      {...press}
      style={[
        styles.tile,
        { width, borderRadius: borderRadii.lg, backgroundColor: colors.surfaceInput },
        animatedStyle,
      ]}
    >
      <Picture uri={gameThumbnail(game)} />
      <Box paddingHorizontal="space2" paddingVertical="space2" style={BAND}>
        <Text
          variant="labelStrong"
          color="textOnMedia"
          fontVariant={['tabular-nums']}
          textAlign="center"
          {...LETTER_ROOM}
          numberOfLines={2}
        >
          {caption}
        </Text>
      </Box>
    </AnimatedPressable>
  );
}

/**
 * The caller gives the width and the height follows from it: a width of 120 makes 120 / 0.75 =
 * 160.
 */
const styles = StyleSheet.create({
  tile: { aspectRatio: TILE_SHAPE, justifyContent: 'flex-end', overflow: 'hidden' },
});
