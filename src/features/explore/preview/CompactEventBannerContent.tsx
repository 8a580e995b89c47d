/*
 * Draws the content of a compact event card over a diagonal gradient: live mark and countdown on
 * top, then title, subtitle, trade label and volume. None of it takes touches, so a press on the
 * trade label lands on what lies behind, which in EventBannerCard is a Pressable filling the card.
 * The display flags and the event's own fields decide which parts appear, and the countdown
 * removes itself once it has expired.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';

import { isEventLive } from '@/market/marketStatus';
import { useRs } from '@/theme/theme';
import { useCountdown } from '@/ui/badges/useCountdown';
import { LiveIndicator } from '@/ui/cards/LiveIndicator';
import { mediaHeroSs2 } from '@/theme/mediaColors';
import type { RailDisplay } from '@/ui/cards/railDisplay';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import type { CmsEventItem } from '../cmsRails';
import { eventBannerSubtitle, eventBannerVolume } from './eventBannerTexts';
import { MediaChip } from './MediaChip';

interface Props {
  event: CmsEventItem;
  display: RailDisplay;
}

/** The compact card: its texts over a colour. */
export function CompactEventBannerContent({ event, display }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // Null drops the caption along with the figure, since the whole block below hangs on this value.
  const volume = display.showVolume ? eventBannerVolume(event) : null;
  // Goes into one style array with LETTER_ROOM.style. Spreading LETTER_ROOM and then giving a
  // style prop would lose its style, as the later prop replaces the earlier.
  const ink = { color: mediaHeroSs2.text };
  // The Box around the live mark is drawn even when empty: with space-between, a countdown alone
  // in its row would move to the left edge. The minimum height keeps the row's place when neither
  // is there.
  return (
    <Box flex={1} justifyContent="space-between" padding="space4" style={styles.untouched}>
      <LinearGradient
        colors={[mediaHeroSs2.gradStart, mediaHeroSs2.gradEnd]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" minHeight={rs(22)}>
        <Box>{isEventLive(event.status) && <LiveIndicator compact />}</Box>
        {display.showTimer && event.endsAt && <CompactCountdownText targetIso={event.endsAt} />}
      </Box>
      <Box flexDirection="row" alignItems="flex-end" gap="space3">
        <Box flex={1} alignItems="flex-start" gap="space1">
          <Text variant="bodyStrong" lineHeight={rs(19)} numberOfLines={2} style={[LETTER_ROOM.style, ink]}>
            {event.title}
          </Text>
          <Text variant="caption" numberOfLines={1} style={[LETTER_ROOM.style, ink]}>
            {eventBannerSubtitle(event)}
          </Text>
          <Box
            flexDirection="row"
            alignItems="center"
            marginTop="space1"
            paddingHorizontal="space3"
            paddingVertical="space1"
            borderRadius="full"
            style={{ backgroundColor: mediaHeroSs2.ctaSurface }}
          >
            <Text variant="captionBold" style={{ color: mediaHeroSs2.ctaText }}>
              {t('explore.eventTradeNow')}
            </Text>
            <Icon name="chevRight" size={rs(14)} stroke={2} color="overlayScrim" />
          </Box>
        </Box>
        {volume && (
          <Box alignItems="flex-end" flexShrink={0}>
            <Text fontSize={rs(9)} lineHeight={rs(12)} letterSpacing={0.8} style={styles.volumeLabel}>
              {t('explore.eventVolumeLabel')}
            </Text>
            <Text variant="cardTitle" fontVariant={['tabular-nums']} style={ink}>
              {volume}
            </Text>
          </Box>
        )}
      </Box>
    </Box>
  );
}

/** "1d 2h" of "1d 2h 3m 4s". */
function CompactCountdownText({ targetIso }: { targetIso: string }) {
  // Runs before the early return because React needs the same hooks on every render. The label is
  // cut at its spaces and the first two parts are kept.
  const { verboseLabel, expired } = useCountdown(targetIso);
  if (expired) return null;
  return (
    <MediaChip color={mediaHeroSs2.chipBg} compact>
      <Text
        variant="footnote"
        fontFamily="PlusJakartaSans_600SemiBold"
        color="textOnMedia"
        fontVariant={['tabular-nums']}
      >
        {verboseLabel.split(' ').slice(0, 2).join(' ')}
      </Text>
    </MediaChip>
  );
}

/**
 * pointerEvents 'none' covers the children too, so a button placed inside this content would never
 * get a press.
 */
const styles = StyleSheet.create({
  untouched: { pointerEvents: 'none' },
  volumeLabel: { color: mediaHeroSs2.volumeLabel },
});
