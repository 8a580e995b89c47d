/*
 * Draws a large event banner in two layers: a picture under a gradient, and over it a tag, the
 * title and a mark for the status, with a countdown, a bookmark and the volume where they apply.
 * The event's status decides whether the countdown may show and which mark stands at the foot,
 * while the display flags switch single parts off. Touches are left to whatever lies beneath,
 * except those on the bookmark, which keeps its own state.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { isEventLive } from '@/market/marketStatus';
import { colorWithAlpha } from '@/theme/colorWithAlpha';
import { useRs } from '@/theme/theme';
import { CountdownText } from '@/ui/badges/CountdownText';
import { useCountdown } from '@/ui/badges/useCountdown';
import { pressedState } from '@/ui/buttons/pressedState';
import { LiveIndicator } from '@/ui/cards/LiveIndicator';
import { mediaOverlayScrim, mediaScrimBase } from '@/theme/mediaColors';
import type { RailDisplay } from '@/ui/cards/railDisplay';
import { Picture } from '@/ui/Picture';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import type { CmsEventItem } from '../cmsRails';
import { eventBannerVolume, eventTypeName } from './eventBannerTexts';
import { StatusBadge } from './MediaChip';

/** Darker towards the texts at its foot. */
const SCRIM = {
  colors: [0.14, 0.05, 0.4, 0.68].map((alpha) => colorWithAlpha(mediaScrimBase, alpha)) as [
    string,
    string,
    ...string[],
  ],
  locations: [0, 0.42, 0.62, 1] as const,
};

/**
 * The gradient comes after the picture, so it is painted on top of it, and it fills the parent
 * rather than the picture: the parent has to give the size.
 */
export function EventBannerPicture({ uri }: { uri: string | null | undefined }) {
  return (
    <>
      <Picture uri={uri} />
      <LinearGradient {...SCRIM} style={StyleSheet.absoluteFill} />
    </>
  );
}

interface Props {
  event: CmsEventItem;
  display: RailDisplay;
  /**
   * Blank counts as missing: "  " trims to nothing, and the event's own type name is shown.
   */
  tagLabelOverride?: string;
}

/** What the full card says over its picture. */
export function FullEventBannerContent({ event, display, tagLabelOverride }: Props) {
  const live = isEventLive(event.status);
  // Null when the display hides the volume and also when the event has no figure, so one check
  // further down covers both.
  const volume = display.showVolume ? eventBannerVolume(event) : null;
  return (
    <Box flex={1} justifyContent="space-between" padding="space3" style={styles.letsThrough}>
      <Box flexDirection="row" alignItems="center" gap="space2" style={styles.letsThrough}>
        <Box flex={1} flexDirection="row" style={styles.untouched}>
          <Box maxWidth="70%" padding="space2" borderRadius="md" style={styles.glass}>
            <Text
              variant="labelStrong"
              color="textOnMedia"
              letterSpacing={0.6}
              textTransform="uppercase"
              {...LETTER_ROOM}
              numberOfLines={1}
            >
              {tagLabelOverride?.trim() || eventTypeName(event)}
            </Text>
          </Box>
        </Box>
        {display.showTimer && live && event.endsAt && <ClosingPill endsAt={event.endsAt} />}
        {display.showSave && <SaveMark />}
      </Box>
      <Box flexDirection="row" alignItems="flex-end" gap="space3" style={styles.untouched}>
        <Box flex={1}>
          <Text variant="cardTitle" color="textOnMedia" {...LETTER_ROOM} numberOfLines={2}>
            {event.title}
          </Text>
          {volume && (
            <Text variant="meta" color="textOnMedia" opacity={0.92} fontVariant={['tabular-nums']}>
              Vol {volume}
            </Text>
          )}
        </Box>
        {live ? <LiveIndicator /> : <StatusBadge status={event.status} />}
      </Box>
    </Box>
  );
}

/** Goes with the time left, and doesn't stay behind as an empty pill. */
function ClosingPill({ endsAt }: { endsAt: string }) {
  // A hook can't be called under a condition, so the countdown has a component of its own, mounted
  // just while the banner has a live event with an end.
  const { expired } = useCountdown(endsAt);
  return expired ? null : (
    <Box padding="space2" borderRadius="md" style={[styles.glass, styles.untouched]}>
      <CountdownText targetIso={endsAt} spacedUnits variant="labelStrong" color="textOnMedia" />
    </Box>
  );
}

/** Marks the card for as long as it is on the screen; nothing is stored. */
function SaveMark() {
  // The circle is rs(40) across and hitSlop adds 8 on each side, which makes 56 to touch where rs
  // leaves 40 as it is.
  const rs = useRs();
  const [saved, setSaved] = useState(false);
  return (
    <Pressable
      role="button"
      {...pressedState(saved)}
      aria-label={saved ? 'Remove event from saved' : 'Save event'}
      hitSlop={8}
      onPress={() => setSaved(!saved)}
    >
      <Box
        width={rs(40)}
        height={rs(40)}
        alignItems="center"
        justifyContent="center"
        borderRadius="full"
        style={styles.glass}
      >
        <Icon name="bookmark" size={rs(18)} stroke={1.75} color={saved ? 'warning500' : 'textOnMedia'} />
      </Box>
    </Pressable>
  );
}

/**
 * 'none' takes a box and all it holds out of touch handling; 'box-none' takes out the box but
 * leaves its children touchable. The outer box and the top row need the second, or the bookmark
 * inside them could no longer be pressed.
 */
const styles = StyleSheet.create({
  untouched: { pointerEvents: 'none' },
  letsThrough: { pointerEvents: 'box-none' },
  glass: { backgroundColor: mediaOverlayScrim.strong },
});
