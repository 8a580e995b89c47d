/*
 * Renders the header row that lies over a market page, with buttons at the sides and a glass pill
 * in the middle. The status label decides what the pill holds: for an inactive trading status just
 * the status chip, otherwise a countdown with the chip beside it. The countdown is worked out from
 * the opening and closing times and gives way to the chip once it has expired or has no label. The
 * skeleton uses the same row, so loading and loaded headers sit in the same place.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isActiveStatus, isTradingInactiveMarketStatus } from '@/market/marketStatus';
import { useRs, useTheme } from '@/theme/theme';
import { useCountdown } from '@/ui/badges/useCountdown';
import { BlurSurface } from '@/ui/BlurSurface';
import { formatMarketStatusLabel } from '@/ui/cards/marketStatusLabel';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { letsThrough } from '@/ui/letsThrough';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { BlurIconButton, HEADER_GLASS } from './BlurIconButton';
import { BookmarkButton } from './BookmarkButton';
import { compactCountdownLabel, countdownElapsedProgress } from './headerCountdown';

/** In design units; the page below makes room for it. */
export const MARKET_DETAIL_HEADER_BODY_HEIGHT_BASE = 56;

/**
 * Also gives the pill its corner radius: half of 44 is 22, enough for round ends on a pill up to
 * the row's height.
 */
const ROW_HEIGHT = 44;

interface Props {
  /** A key that begins "common.", or the server's own text. */
  statusLabel?: string | null;
  closesAtIso?: string | null;
  opensAtIso?: string | null;
  marketNo?: string | null;
  isBookmarked: boolean;
  onBack: () => void;
  onMorePress?: () => void;
}

/** Floats over the page: the way back, the time left or the market's status, and the bookmark. */
export function MarketDetailHeader({
  statusLabel,
  closesAtIso,
  opensAtIso,
  marketNo,
  isBookmarked,
  onBack,
  onMorePress,
}: Props) {
  const { t } = useTranslation();
  // Null for a missing or empty label. Both branches below rely on exactly null to leave out the
  // pill or the divider.
  const status = statusLabel ? <HeaderStatusChip label={statusLabel} /> : null;
  return (
    <HeaderRow>
      <BlurIconButton icon="chevLeft" accessibilityLabel={t('common.goBack')} onPress={onBack} />
      <Box flex={1} minWidth={0} alignItems="center" style={{ pointerEvents: 'none' }}>
        {isTradingInactiveMarketStatus(statusLabel) ? (
          <GlassPill>{status}</GlassPill>
        ) : (
          <HeaderCountdownCounter closesAtIso={closesAtIso} opensAtIso={opensAtIso} status={status} />
        )}
      </Box>
      {onMorePress && (
        <BlurIconButton icon="moreHoriz" accessibilityLabel={t('market.moreTitle')} onPress={onMorePress} />
      )}
      {marketNo && <BookmarkButton marketNo={marketNo} isBookmarked={isBookmarked} />}
    </HeaderRow>
  );
}

/**
 * Lies outside the page's flow, 6 design units below the top inset, so it pushes nothing down.
 * While loading, `pointerEvents: 'none'` comes last in the style array and therefore wins, which
 * keeps the skeleton from taking touches.
 */
function HeaderRow({ children, loading = false }: { children: ReactNode; loading?: boolean }) {
  const { spacing } = useTheme();
  const rs = useRs();
  const { top } = useSafeAreaInsets();
  return (
    <View
      style={[
        letsThrough,
        {
          position: 'absolute',
          top: top + rs(6),
          left: 0,
          right: 0,
          zIndex: 10,
          height: rs(ROW_HEIGHT),
          flexDirection: 'row',
          alignItems: 'center',
          justifyContent: 'space-between',
          gap: rs(6),
          paddingHorizontal: spacing.pageGutter,
          ...(loading && { pointerEvents: 'none' }),
        },
      ]}
    >
      {children}
    </View>
  );
}

function GlassPill({ children }: { children: ReactNode }) {
  const rs = useRs();
  // Avoids an empty piece of glass. The test is strict, so a caller with nothing to show has to
  // pass null itself; an element that renders nothing would still get a pill around it.
  if (children === null) return null;
  return (
    <BlurSurface
      {...HEADER_GLASS}
      borderRadius={rs(ROW_HEIGHT) / 2}
      style={{ maxWidth: '100%', paddingHorizontal: rs(8), paddingVertical: rs(5) }}
    >
      {children}
    </BlurSurface>
  );
}

function HeaderStatusChip({ label }: { label: string }) {
  const { t } = useTranslation();
  const rs = useRs();
  // By the key: the words of an open market are other ones in every language.
  const color = isActiveStatus(label.replace(/^common\./, '')) ? 'yes500' : 'textSecondary';
  return (
    <Box flexDirection="row" alignItems="center" flexShrink={1} style={{ gap: rs(5) }}>
      <Box width={rs(5)} height={rs(5)} flexShrink={0} borderRadius="full" backgroundColor={color} />
      <Text
        variant="microStrong"
        color={color}
        letterSpacing={0.3}
        flexShrink={1}
        {...LETTER_ROOM}
        numberOfLines={1}
      >
        {formatMarketStatusLabel(label, t).toUpperCase()}
      </Text>
    </Box>
  );
}

interface CounterProps extends Pick<Props, 'closesAtIso' | 'opensAtIso'> {
  status: ReactNode;
}

/** The time left to close. In the last hour it counts the seconds and fills up with red. */
function HeaderCountdownCounter({ closesAtIso, opensAtIso, status }: CounterProps) {
  const { t } = useTranslation();
  const rs = useRs();
  const { verboseLabel, seconds, expired } = useCountdown(closesAtIso);
  // The current time as the countdown sees it, worked back from the close, so that the fill moves
  // in step with the label. With a close at 12:00:00 and 90 seconds left this is 11:58:30. A
  // missing or unreadable close gives NaN.
  const nowMs = Date.parse(closesAtIso ?? '') - seconds * 1000;
  // The progress is a fraction that becomes a width below, so 0.25 fills a quarter of the pill.
  // Null means no fill, even in the final window.
  const { progress, isFinalWindow } = countdownElapsedProgress(opensAtIso, closesAtIso, nowMs);
  const label = compactCountdownLabel(verboseLabel, isFinalWindow);
  // Without a running countdown the chip has the pill to itself. If the status is null too, the
  // pill draws nothing and the middle of the header stays empty.
  if (expired || !label) return <GlassPill>{status}</GlassPill>;
  return (
    <GlassPill>
      {isFinalWindow && progress !== null && (
        <Box
          testID="final-hour"
          position="absolute"
          top={0}
          bottom={0}
          left={0}
          width={`${progress * 100}%`}
          backgroundColor="actionNo600"
          opacity={0.12}
        />
      )}
      <Box flexDirection="row" alignItems="center" style={{ gap: rs(6) }}>
        <Box
          role="timer"
          aria-label={t('market.closes', { time: label })}
          flexDirection="row"
          alignItems="center"
          flexShrink={1}
          style={{ gap: rs(4) }}
        >
          <Icon name="clock" size={rs(12)} color="textSecondary" />
          <Text
            variant="captionStrong"
            color="textPrimary"
            flexShrink={1}
            fontVariant={['tabular-nums']}
            numberOfLines={1}
          >
            {label}
          </Text>
        </Box>
        {status !== null && <Box width={1} height={rs(12)} backgroundColor="borderStrong" />}
        {status}
      </Box>
    </GlassPill>
  );
}

/** Keeps the header's place while nothing is known of the market. */
export const MarketDetailHeaderSkeleton = () => (
  <HeaderRow loading>
    <SkeletonBlock width={36} height={36} borderRadius="lg" />
    <SkeletonBlock width={120} height={28} borderRadius="lg" />
    <SkeletonBlock width={78} height={36} borderRadius="lg" />
  </HeaderRow>
);
