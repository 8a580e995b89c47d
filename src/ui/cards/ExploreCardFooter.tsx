import { Fragment, memo } from 'react';
import { useTranslation } from 'react-i18next';
import { PixelRatio, Pressable, ScrollView, StyleSheet, View } from 'react-native';

import type { MarketStatusKind } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';

import { InvestedPill } from '../badges/InvestedPill';
import { useEventInvested, useMarketInvested } from '../badges/useInvested';
import { pressOnSpace } from '../buttons/pressOnSpace';
import { Box, Icon, LETTER_ROOM, Text } from '../primitives';

interface Props {
  parts: readonly string[];
  live?: boolean;
  status?: MarketStatusKind;
  /** Whose invested amount stands behind the parts; the event's goes before the market's. */
  investedMarketNo?: string;
  investedEventNo?: string;
  saved?: boolean;
  onToggleSave?: () => void;
  selected?: boolean;
  onToggleSelect?: () => void;
}

/** The last line of a feed card: how much was traded and what the user has in it, then the controls. */
export const ExploreCardFooter = memo(function ExploreCardFooter(props: Props) {
  return props.investedEventNo ? <EventFooter {...props} /> : <MarketFooter {...props} />;
}, isSameFooter);

const EventFooter = (props: Props) => (
  <FooterRow {...props} invested={useEventInvested(props.investedEventNo)} />
);
const MarketFooter = (props: Props) => (
  <FooterRow {...props} invested={useMarketInvested(props.investedMarketNo)} />
);

/** A card that ticks builds its parts anew, mostly with the same words. */
function isSameFooter({ parts, ...before }: Props, { parts: nextParts, ...after }: Props): boolean {
  const names = Object.keys({ ...before, ...after }) as (keyof typeof before)[];
  return (
    names.every((name) => before[name] === after[name]) &&
    parts.length === nextParts.length &&
    parts.every((part, at) => part === nextParts[at])
  );
}

function FooterRow({
  parts,
  live = false,
  status,
  invested,
  saved = false,
  onToggleSave,
  selected = false,
  onToggleSelect,
}: Props & { invested: number }) {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  // The position is known before the next trade figures are.
  const untrue = invested > 0 ? [t('trading.noTradesYet'), t('trading.noTradesYet', { lng: 'en' })] : [];
  const mark = live ? 'LIVE' : status === 'open' ? 'OPEN' : null;
  const shown = parts.filter((part) => !untrue.includes(part));
  const line = (
    <>
      <FooterTexts mark={mark} parts={shown} />
      {invested > 0 && <InvestedPill amount={invested} />}
    </>
  );
  const lineStyle = [styles.parts, { minHeight: 14 + 2 * spacing.space1 }]; // as high as the pill to come

  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      borderTopWidth={1}
      borderColor="surfaceDivider"
      style={{ paddingTop: spacing.space2 }}
    >
      {fitsLine(mark ? [mark, ...shown] : shown, invested > 0) ? (
        <View style={[styles.free, styles.row, lineStyle]}>{line}</View>
      ) : (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={lineStyle}
          style={styles.free}
        >
          {line}
        </ScrollView>
      )}
      {onToggleSave && (
        <Pressable
          role="button"
          aria-label={t(saved ? 'market.removeBookmark' : 'market.saveBookmark')}
          hitSlop={8}
          onPress={onToggleSave}
        >
          <Icon
            name={saved ? 'bookmarkOn' : 'bookmark'}
            size={16}
            color={saved ? 'secondary600' : 'textSecondary'}
          />
        </Pressable>
      )}
      {onToggleSelect && <SelectBox selected={selected} onPress={onToggleSelect} />}
    </Box>
  );
}

/** In letters. All sizes grow with the window, so this holds on every phone. */
const LINE = { room: 54, separator: 5, pill: 30 };

/** A scroller is the dearest part of a card, and hardly any line needs one. */
function fitsLine(texts: readonly string[], hasPill: boolean): boolean {
  const letters = texts.join(' '.repeat(LINE.separator)).length + (hasPill ? LINE.pill : 0);
  return letters * PixelRatio.getFontScale() <= LINE.room;
}

const MARK_COLORS = { LIVE: 'no500', OPEN: 'yes500' } as const;

function FooterTexts({ mark, parts }: { mark: 'LIVE' | 'OPEN' | null; parts: string[] }) {
  const rs = useRs();
  const size = { fontSize: rs(10.5), lineHeight: rs(14) };
  return (
    <Text {...size} color="textSecondary" fontVariant={['tabular-nums']} {...LETTER_ROOM} numberOfLines={1}>
      {mark && (
        <Text
          {...size}
          fontFamily="PlusJakartaSans_600SemiBold"
          letterSpacing={0.4}
          color={MARK_COLORS[mark]}
        >
          {mark}
        </Text>
      )}
      {parts.map((part, at) => (
        <Fragment key={at}>
          {(mark !== null || at > 0) && (
            <Text {...size} color="borderStrong">
              {'\u00A0 · \u00A0'}
            </Text>
          )}
          {part}
        </Fragment>
      ))}
    </Text>
  );
}

function SelectBox({ selected, onPress }: { selected: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Pressable
      role="checkbox"
      aria-checked={selected}
      aria-label={t('filters.selectMarket')}
      hitSlop={10}
      onPress={onPress}
      {...pressOnSpace(onPress)}
    >
      <Box
        width={rs(18)}
        height={rs(18)}
        alignItems="center"
        justifyContent="center"
        borderRadius="xs"
        borderWidth={1.5}
        borderColor={selected ? 'brand500' : 'borderStrong'}
        backgroundColor={selected ? 'brand500' : undefined}
      >
        {selected && <Icon name="check" size={rs(12)} stroke={2.5} color="textOnBrand" />}
      </Box>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  free: { flex: 1 },
  row: { flexDirection: 'row' },
  parts: { alignItems: 'center', gap: 8 },
});
