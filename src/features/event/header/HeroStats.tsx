/*
 * Draws the last row of the expanded cricket header: three figures on the left and a button to the
 * markets on the right. Volume and trades share one loading flag while the number of markets has
 * its own, so either can appear before the other. The whole row follows a single part of the
 * collapse.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import Animated, { type SharedValue } from 'react-native-reanimated';

import { NO_FIGURE } from '@/market/money';
import { mediaHeroSs1 } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { Faint } from './CricketScoreCard';
import type { EventDetailHeroView } from './heroView';
import { PARTS, useCollapsePart } from './useHeaderCollapse';

interface Props {
  view: EventDetailHeroView;
  marketsCountLoading: boolean;
  statsLoading: boolean;
  /**
   * Called by the button; where it leads is up to the page.
   */
  onTradeNow: () => void;
  progress: SharedValue<number>;
}

/** What was traded on the event, and the way down to its markets. */
export function HeroStats({ view, marketsCountLoading, statsLoading, onTradeNow, progress }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const fading = useCollapsePart(progress, PARTS.stats);
  // The labels come ready to print from the view, but the count is a number. A count of 0 is shown
  // as `NO_FIGURE` and not as "0".
  const { volumeLabel, marketCount, tradersLabel } = view;
  return (
    <Animated.View style={[{ flexDirection: 'row', alignItems: 'center', gap: rs(8) }, fading]}>
      <HeroStatColumn label={t('event.statVolume')} value={volumeLabel} loading={statsLoading} />
      <HeroStatColumn
        label={t('event.statMarkets')}
        value={marketCount === 0 ? NO_FIGURE : String(marketCount)}
        loading={marketsCountLoading}
      />
      <HeroStatColumn label={t('event.statTrades')} value={tradersLabel} loading={statsLoading} />
      <Box flex={1} />
      <Pressable
        role="button"
        onPress={onTradeNow}
        hitSlop={8}
        style={{ flexDirection: 'row', alignItems: 'center', gap: rs(4), minHeight: rs(44) }}
      >
        <Text variant="captionBold" color="textOnMedia" {...LETTER_ROOM} numberOfLines={1}>
          {t('event.viewMarkets')}
        </Text>
        <Icon name="chevDown" size={rs(16)} stroke={2} color="textOnMedia" />
      </Pressable>
    </Animated.View>
  );
}

/**
 * The label stays while the value loads. The minimum width of 52 is wider than the placeholder of
 * 40, so the columns beside it don't move when a short value comes in.
 */
function HeroStatColumn({ label, value, loading }: { label: string; value: string; loading: boolean }) {
  const rs = useRs();
  return (
    <Box minWidth={rs(52)}>
      <Text
        fontFamily="PlusJakartaSans_600SemiBold"
        fontSize={rs(9)}
        lineHeight={rs(12)}
        letterSpacing={0.6}
        textTransform="uppercase"
        numberOfLines={1}
        style={{ color: mediaHeroSs1.muted }}
      >
        {label}
      </Text>
      {loading ? (
        <Faint width={rs(40)} height={rs(14)} />
      ) : (
        <Text variant="labelStrong" color="textOnMedia" fontVariant={['tabular-nums']}>
          {value}
        </Text>
      )}
    </Box>
  );
}
