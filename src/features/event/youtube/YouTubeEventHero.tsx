/*
 * Draws the top of the event: a row of buttons around the title, and a framed card with picture,
 * question and counter that carries the time pill on its edge. One flag, made from the screen
 * being in front and the hero being in sight, drives both the requests for the number and the
 * clock of the pill. The counter keeps the last number in its own state, so a pause does not blank
 * it.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useInFront } from '@/navigation/useInFront';
import { LiveCounter } from '@/features/topics/youtube/LiveCounter';
import { REFETCH_MS, useEventLiveStats } from '@/features/topics/youtube/useEventLiveStats';
import { YouTubeChannelFrame } from '@/features/topics/youtube/YouTubeChannelCard';
import { formatExactCount } from '@/features/topics/youtube/youtubeFormats';
import type { EventMetadata } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { type HeroScroll, useHeroInSight } from '../header/useHeroInSight';
import { LiveNotch } from './LiveNotch';
import { YouTubeAvatar } from './YouTubeAvatar';

/**
 * The values of HeroScroll are gathered by the rest parameter and handed on whole to
 * useHeroInSight; a caller may leave them out.
 */
interface Props extends HeroScroll {
  view: { title: string; categoryLabel: string; isLive: boolean };
  eventNo: string;
  bannerUrl: string | null;
  metadata: EventMetadata | null | undefined;
  /** Of the event's featured market. */
  question?: string | null;
  onBack: () => void;
  /**
   * Without it the header has no button for the markets.
   */
  onViewMarkets?: () => void;
}

/** The top of an event about a channel or a video: what is asked, and the number that it is about. */
export function YouTubeEventHero({
  view: { title, categoryLabel, isLive },
  eventNo,
  bannerUrl,
  metadata,
  question,
  onBack,
  onViewMarkets,
  ...scroll
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { top } = useSafeAreaInsets();
  const isInSight = useHeroInSight(scroll);
  // The hook has to stand on the left of the `&&`. On the right it would be skipped whenever the
  // hero is out of sight, and React needs the same hooks on each render.
  const isSeen = useInFront() && isInSight;
  // A blank question counts as none, and the title takes its place. The notch sits beside the
  // frame in a Box that wraps both, so its absolute position is measured from the upper edge of
  // the card.
  return (
    <Box
      backgroundColor="surfacePage"
      paddingHorizontal="pageGutter"
      style={{ paddingTop: top, gap: rs(18) }}
    >
      <Box flexDirection="row" alignItems="center" gap="space2" style={{ minHeight: rs(44) }}>
        <HeaderButton icon="arrowRight" turned label={t('common.goBack')} onPress={onBack} />
        <Text variant="subhead" flex={1} {...LETTER_ROOM} numberOfLines={1}>
          {title}
        </Text>
        {onViewMarkets && (
          <HeaderButton icon="trendingUp" label={t('event.viewMarkets')} onPress={onViewMarkets} />
        )}
      </Box>
      <Box>
        <YouTubeChannelFrame id={`hero-${eventNo}`}>
          <Box flexDirection="row" alignItems="center" gap="space3" marginTop="space1">
            <YouTubeAvatar uri={bannerUrl} size={rs(68)} />
            <Box flex={1} minWidth={0} gap="space1">
              <Text variant="sectionOverline" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
                {categoryLabel}
              </Text>
              <Text variant="h3" {...LETTER_ROOM} numberOfLines={3}>
                {question?.trim() || title}
              </Text>
            </Box>
          </Box>
          <Counter eventNo={eventNo} metadata={metadata} enabled={isSeen} />
        </YouTubeChannelFrame>
        <LiveNotch isLive={isLive} isSeen={isSeen} />
      </Box>
    </Box>
  );
}

interface ButtonProps {
  icon: IconName;
  /** Points the other way. */
  turned?: boolean;
  label: string;
  onPress: () => void;
}

/**
 * The turn applies to the whole pressable, which is how `arrowRight` serves as the back arrow. The
 * label is what a screen reader says, since the button has no text.
 */
function HeaderButton({ icon, turned = false, label, onPress }: ButtonProps) {
  const rs = useRs();
  const side = rs(44);
  return (
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={8}
      onPress={onPress}
      style={{
        width: side,
        height: side,
        alignItems: 'center',
        justifyContent: 'center',
        transform: turned ? [{ rotate: '180deg' }] : [],
      }}
    >
      <Icon name={icon} size={rs(24)} color="textPrimary" />
    </Pressable>
  );
}

interface CounterProps {
  eventNo: string;
  metadata: EventMetadata | null | undefined;
  /**
   * False pauses the requests; the number drawn last stays.
   */
  enabled: boolean;
}

/**
 * Enlarges the heroValue text for the counter. It is the upper limit: long numbers get less.
 */
const ZOOM = 1.4;
/** Longer numbers are written smaller, so that they fit a narrow phone. */
const ROOM_IN_LETTERS = 14;

/**
 * Draws nothing if the hook finds no metric to follow in the metadata. A skeleton stands in only
 * until the first number is there.
 */
function Counter({ eventNo, metadata, enabled }: CounterProps) {
  const { t } = useTranslation();
  const rs = useRs();
  // The zeros stand in for sizes that the variant leaves out, since the sums below would give NaN
  // from undefined.
  const { fontSize = 0, lineHeight = 0, fontFamily } = useTheme().textVariants.heroValue;
  const { metric, value, loading } = useEventLiveStats(eventNo, metadata, { history: false, enabled });
  // Who comes back sees the number that was there, and it counts on from it.
  const [latest, setLatest] = useState(value);
  // Setting state during render makes React render again at once, before the children are drawn.
  // The comparison with latest ends that after one round, and the null check keeps the old number
  // when a value goes missing.
  if (value !== null && value !== latest) setLatest(value);
  // Has to come after the hooks, so that their order is the same with and without a metric.
  if (!metric) return null;
  // A text of up to 14 letters gets the full 1.4; one of 20 gets 1.4 × 14 / 20 = 0.98.
  const zoom = ZOOM * Math.min(1, ROOM_IN_LETTERS / formatExactCount(latest).length);
  // The inner box keeps the height of the full zoom, so the caption does not move when the
  // skeleton gives way to the number or the digits shrink.
  return (
    <Box alignItems="center" gap="space1">
      <Box justifyContent="center" height={lineHeight * ZOOM}>
        {loading && latest === null ? (
          <SkeletonBlock width={rs(200)} height={rs(44)} />
        ) : (
          <LiveCounter
            value={latest}
            durationMs={REFETCH_MS}
            fontSize={fontSize * zoom}
            lineHeight={lineHeight * zoom}
            fontFamily={fontFamily}
          />
        )}
      </Box>
      <Text variant="caption" textAlign="center">
        {t(`youtube.current.${metric}`)}
      </Text>
    </Box>
  );
}
