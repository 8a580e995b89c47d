import { createContext, Fragment, memo, use } from 'react';
import { useTranslation } from 'react-i18next';
import { PixelRatio, Pressable, StyleSheet, View } from 'react-native';

import type { MarketStatusKind } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';

import { InvestedPill } from '../badges/InvestedPill';
import { useEventInvested, useMarketInvested } from '../badges/invested';
import { pressOnSpace } from '../buttons/pressOnSpace';
import { Reach } from '../buttons/Reach';
import { Box, Icon, LETTER_ROOM, Text } from '../primitives';
import { FooterScroller } from './FooterScroller';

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

type FrameProps = Omit<Props, 'parts'>;

/** The parts go straight to their texts, so that a tick draws the texts and not the line around them. */
const Parts = createContext<readonly string[]>([]);
const Part = ({ at }: { at: number }) => use(Parts)[at];

/** The last line of a feed card: how much was traded and what the user has in it, then the controls. */
export const ExploreCardFooter = ({ parts, ...frame }: Props) => (
  <Parts value={parts}>
    <Footer {...frame} />
  </Parts>
);

const Footer = memo(function Footer(props: FrameProps) {
  return props.investedEventNo ? <EventFooter {...props} /> : <MarketFooter {...props} />;
});

const EventFooter = (props: FrameProps) => (
  <FooterRow {...props} invested={useEventInvested(props.investedEventNo)} />
);
const MarketFooter = (props: FrameProps) => (
  <FooterRow {...props} invested={useMarketInvested(props.investedMarketNo)} />
);

function FooterRow({
  live = false,
  status,
  invested,
  saved = false,
  onToggleSave,
  selected = false,
  onToggleSelect,
}: FrameProps & { invested: number }) {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  const mark = live ? 'LIVE' : status === 'open' ? 'OPEN' : null;
  // The position is known before the next trade figures are.
  const untrue = invested > 0 ? [t('trading.noTradesYet'), t('trading.noTradesYet', { lng: 'en' })] : [];

  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      borderTopWidth={1}
      borderColor="surfaceDivider"
      style={{ paddingTop: spacing.space2 }}
    >
      <Line mark={mark} invested={invested} untrue={untrue} />
      {(onToggleSave || onToggleSelect) && (
        <View style={styles.controls}>
          {onToggleSave && (
            <Pressable
              role="button"
              aria-label={t(saved ? 'market.removeBookmark' : 'market.saveBookmark')}
              hitSlop={REACH}
              onPress={onToggleSave}
            >
              <Reach />
              <Icon
                name={saved ? 'bookmarkOn' : 'bookmark'}
                size={16}
                color={saved ? 'secondary600' : 'textSecondary'}
              />
            </Pressable>
          )}
          {onToggleSelect && <SelectBox selected={selected} onPress={onToggleSelect} />}
        </View>
      )}
    </Box>
  );
}

interface LineProps {
  mark: 'LIVE' | 'OPEN' | null;
  invested: number;
}

/** Finds out how many parts there are and whether they fit: mostly a tick changes neither. */
function Line({ untrue, ...line }: LineProps & { untrue: readonly string[] }) {
  const { mark, invested } = line;
  const shown = use(Parts).filter((part) => !untrue.includes(part));
  return (
    <Parts value={shown}>
      <LineFrame
        {...line}
        count={shown.length}
        fits={fitsLine(mark ? [mark, ...shown] : shown, invested > 0)}
      />
    </Parts>
  );
}

/** In letters. All sizes grow with the window, so this holds on every phone. */
const LINE = { room: 54, separator: 5, pill: 30 };

/** A scroller is the dearest part of a card, and hardly any line needs one. */
function fitsLine(texts: readonly string[], hasPill: boolean): boolean {
  const letters = texts.join(' '.repeat(LINE.separator)).length + (hasPill ? LINE.pill : 0);
  return letters * PixelRatio.getFontScale() <= LINE.room;
}

const LineFrame = memo(function LineFrame({
  mark,
  invested,
  count,
  fits,
}: LineProps & { count: number; fits: boolean }) {
  const { spacing } = useTheme();
  const style = [styles.line, { minHeight: 14 + 2 * spacing.space1 }]; // as high as the pill to come
  const pill = invested > 0 && (
    <View style={styles.pill}>
      <InvestedPill amount={invested} />
    </View>
  );
  if (fits) {
    return (
      <View style={[styles.free, style]}>
        <FooterTexts mark={mark} to={count} />
        {pill}
      </View>
    );
  }
  return (
    <FooterScroller style={style}>
      {Array.from({ length: count }, (_, at) => (
        <FooterTexts key={at} mark={at === 0 ? mark : null} from={at} to={at + 1} />
      ))}
      {pill}
    </FooterScroller>
  );
});

const MARK_COLORS = { LIVE: 'no500', OPEN: 'yes500' } as const;

function FooterTexts({ mark, from = 0, to }: Pick<LineProps, 'mark'> & { from?: number; to: number }) {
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
      {Array.from({ length: to - from }, (_, index) => from + index).map((at) => (
        <Fragment key={at}>
          {(mark !== null || at > 0) && (
            <Text {...size} color="borderStrong">
              {'\u00A0 · \u00A0'}
            </Text>
          )}
          <Part at={at} />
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
      hitSlop={REACH}
      onPress={onPress}
      {...pressOnSpace(onPress)}
    >
      <Reach />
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

/** How far around itself a control takes a press; the two stand twice as far apart. */
const REACH = 8;

const styles = StyleSheet.create({
  controls: { flexDirection: 'row', alignItems: 'center', gap: 2 * REACH },
  free: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center' },
  pill: { marginLeft: 8 },
});
