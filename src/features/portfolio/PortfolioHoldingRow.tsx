/*
 * Draws the card that holds a portfolio row: a badge in the top right corner, picture, title, side
 * and match format, then a divider and the caller's figures. Opening the row is the work of a
 * button stretched behind all this, so the content over it gives up its touches and only the share
 * button keeps its own. Either button is there only if its handler is passed. Figures passed as
 * children must let touches through themselves.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';

import { plinkoMarketTitle } from '@/market/plinkoMarketTitle';
import type { SideLabel } from '@/market/sides';
import type { TradeSide } from '@/market/types';
import { useRs } from '@/theme/theme';
import { Tag } from '@/ui/badges/Tag';
import { Reach } from '@/ui/buttons/Reach';
import { Box, Card, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import type { HoldingBadge } from './holdingBadge';

/**
 * The side travels with its labels because the line's colour follows it: a label may be a team's
 * name, which doesn't tell yes from no.
 */
export interface NamedSide extends SideLabel {
  side: TradeSide;
}

interface Props {
  /** The market's. */
  title: string;
  /** What was bought or sold; without it, orders on both sides of a market read the same. */
  side?: NamedSide | null;
  badge: HoldingBadge;
  picture: ReactNode;
  /** "T20" and the like. */
  matchFormat?: string | null;
  /** Below the title. */
  note?: ReactNode;
  onPress?: () => void;
  onShare?: () => void;
  /** The figures. */
  children: ReactNode;
}

/** The frame of an order, or of what became of the user's shares in a closed market. */
export function PortfolioHoldingRow({
  title,
  side,
  badge,
  picture,
  matchFormat,
  note,
  onPress,
  onShare,
  children,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // The title as given serves where plinkoMarketTitle has no answer. The result is used both for
  // the visible text and for the button's accessible name, so the two agree.
  const name = plinkoMarketTitle(title, t) ?? title;
  // The badge is positioned absolutely and takes no room of its own, so the content leaves some
  // free on its right. "BUY", with 3 characters, reserves 65; from 7 characters on it is 90, both
  // scaled by rs. The text is counted and not measured.
  const badgeRoom = badge.text.length > 6 ? 90 : 65;
  return (
    <Box style={{ marginBottom: rs(8) }}>
      <Card padding="space3" borderRadius="sm" overflow="hidden">
        {/* Behind the content and not around it: a button may not hold others. */}
        {onPress && (
          <Pressable
            role="button"
            aria-label={side ? `${name}, ${side.label}` : name}
            onPress={onPress}
            style={StyleSheet.absoluteFill}
          />
        )}
        <Box
          position="absolute"
          top={0}
          right={0}
          paddingHorizontal="space4"
          borderBottomLeftRadius="sm"
          backgroundColor={badge.fill}
          style={[styles.untouched, { paddingVertical: rs(6) }]}
        >
          <Text variant="captionBold" color={badge.ink} {...LETTER_ROOM} numberOfLines={1}>
            {badge.text}
          </Text>
        </Box>
        <Box
          flexDirection="row"
          alignItems="flex-start"
          style={[styles.untouched, { gap: rs(10), paddingRight: rs(badgeRoom) }]}
        >
          {picture}
          <Box flex={1} minWidth={0} justifyContent="center" gap="space1" style={{ minHeight: rs(40) }}>
            <Text variant="labelStrong" color="textPrimary" {...LETTER_ROOM} numberOfLines={2}>
              {name}
            </Text>
            {(side || matchFormat) && (
              <Box flexDirection="row" alignItems="center" gap="space2">
                {side && <SideLine {...side} />}
                {matchFormat && (
                  <Box flexDirection="row" flexShrink={0} maxWidth="50%">
                    <Tag variant="compact">{matchFormat}</Tag>
                  </Box>
                )}
              </Box>
            )}
            {note}
          </Box>
        </Box>
        {onShare && <ShareRowButton onPress={onShare} />}
        <Box height={1} marginVertical="space2" backgroundColor="borderDefault" style={styles.untouched} />
        {children}
      </Card>
    </Box>
  );
}

/** How many letters surely stand beside a match format, on the narrowest phone. */
const LINE_LETTERS = 24;

/**
 * A label of 24 characters stays whole, one of 25 gives way to the short form. "Closes lower than
 * 118,250.50" has 28, so the short form is shown, while the row's accessible name keeps the full
 * label.
 */
const SideLine = ({ side, label, short }: NamedSide) => (
  <Text
    variant="captionBold"
    color={side === 'yes' ? 'actionYes700' : 'actionNo700'}
    {...LETTER_ROOM}
    flexShrink={1}
    numberOfLines={1}
  >
    {label.length > LINE_LETTERS ? short : label}
  </Text>
);

/**
 * Drawn after the row's stretched button and beside it, not within it, so a press here shares and
 * doesn't open the market.
 */
function ShareRowButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Pressable
      role="button"
      aria-label={t('portfolio.shareCta')}
      onPress={onPress}
      style={({ pressed }) => [styles.share, { top: rs(36), right: rs(12), opacity: pressed ? 0.7 : 1 }]}
    >
      <Reach />
      <Box
        width={rs(24)}
        height={rs(24)}
        alignItems="center"
        justifyContent="center"
        borderRadius="md"
        borderWidth={1}
        borderColor="borderDefault"
        backgroundColor="surfaceCard"
      >
        <Icon name="share" size={rs(12)} color="textSecondary" />
      </Box>
    </Pressable>
  );
}

/**
 * Without 'none' on the badge, the text and the divider, a press on them would stop there and
 * never reach the button behind.
 */
const styles = StyleSheet.create({
  untouched: { pointerEvents: 'none' },
  share: { position: 'absolute' },
});
