/*
 * Shows one holding: its badge, title and state, the chance and running result while it is open,
 * and three amounts at the foot. The amounts, the tone and whether the market was voided come from
 * positionFigures; this code turns them into words and colours. Closing a position removes the
 * chance section and changes the caption of the last amount. With a press handler the whole card
 * becomes a button.
 */
import { memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Platform, Pressable } from 'react-native';

import { formatInrBrief, formatSignedRupee, NO_FIGURE } from '@/market/money';
import type { PositionCard as PositionCardModel } from '@/market/types';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';

import { casinoGlyph } from '../badges/casinoGlyph';
import { PositionBadge } from '../badges/PositionBadge';
import { Box, Card, LETTER_ROOM, Text } from '../primitives';
import { isFlat, positionFigures, type PositionTone } from './positionFigures';

interface Props {
  /**
   * Neither shares, avg nor unrealizedPnl is read in this component; they go along with the
   * position to positionFigures.
   */
  position: Pick<
    PositionCardModel,
    | 'kind'
    | 'color'
    | 'short'
    | 'ticker'
    | 'eventType'
    | 'casinoGame'
    | 'title'
    | 'side'
    | 'shares'
    | 'avg'
    | 'pnl'
    | 'unrealizedPnl'
  >;
  /** The chance of the position's side, in percent. */
  chancePct?: number;
  /** Rupees. */
  invested?: number;
  potentialPayout?: number;
  /** "won", or how else the market ended. */
  settled?: string;
  /**
   * Shown only when settled has text; the text of settled itself is not displayed.
   */
  settledLabel?: string;
  /**
   * Decides the layout, independently of settled: an open position has the chance section and a
   * payout caption of up to three lines.
   */
  isClosed?: boolean;
  /**
   * Goes only to positionFigures.
   */
  marketStatus?: string | number;
  imageUrl?: string | null;
  onPress?: () => void;
}

/**
 * Settled and running results share their colours. The Record type makes a new tone without a
 * colour fail to compile.
 */
const TONE_COLOR: Record<PositionTone, ColorToken> = {
  settledGain: 'yes500',
  gain: 'yes500',
  settledLoss: 'no500',
  loss: 'no500',
  flat: 'neutral400',
};

/**
 * Null means that there is no figure and must not turn into 0, so it is caught before rounding. An
 * amount of 1249.6 is formatted as 1250.
 */
const wholeRupees = (rupees: number | null) =>
  rupees === null ? NO_FIGURE : formatInrBrief(Math.round(rupees));

/**
 * The label's colours are the caller's, since the same shape serves for the picked side and for
 * the state.
 */
function Chip({ fill, ink, children }: { fill: ColorToken; ink: ColorToken; children: ReactNode }) {
  return (
    <Box paddingHorizontal="space3" paddingVertical="space1" borderRadius="full" backgroundColor={fill}>
      <Text variant="captionBold" color={ink}>
        {children}
      </Text>
    </Box>
  );
}

interface FigureProps {
  caption: string;
  lines?: number;
  amount: string;
  color: ColorToken;
  /**
   * Draws a line through the amount; the card sets it on all three figures of a voided position.
   */
  struck: boolean;
  last?: boolean;
}

/**
 * Beyond this length the font shrinks in proportion: 16 characters at size 20 come down to 20 * 12
 * / 16 = 15. Shorter amounts, and those on other platforms, spread a false value, which adds no
 * prop and leaves the variant's size.
 */
const FITS = 12; // characters of an amount in a third of a card

/** Browsers cannot shrink a text to its place, and half an amount is a wrong one. */
const fitInBrowser = (amount: string, fontSize = 0) =>
  Platform.OS === 'web' && amount.length > FITS && { fontSize: (fontSize * FITS) / amount.length };

function Figure({ caption, lines = 1, amount, color, struck, last = false }: FigureProps) {
  // The variant's size is needed as a number to work out the smaller one for browsers; elsewhere
  // adjustsFontSizeToFit does the shrinking.
  const { amountStrong } = useTheme().textVariants;
  // The last figure ends at the card's right edge, caption and amount alike.
  const textAlign = last ? 'right' : 'left';
  return (
    <Box flex={1} justifyContent="space-between">
      <Text
        variant="caption"
        color="textSecondary"
        textAlign={textAlign}
        {...LETTER_ROOM}
        numberOfLines={lines}
      >
        {caption}
      </Text>
      <Text
        variant="amountStrong"
        {...fitInBrowser(amount, amountStrong.fontSize)}
        color={color}
        textAlign={textAlign}
        fontVariant={['tabular-nums']}
        textDecorationLine={struck ? 'line-through' : 'none'}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.75}
      >
        {amount}
      </Text>
    </Box>
  );
}

/** What the user holds in a market, or held in a closed one. */
export const PositionCard = memo(function PositionCard({
  position,
  chancePct = 0,
  invested,
  potentialPayout,
  settled,
  settledLabel = 'Settled',
  isClosed = false,
  marketStatus,
  imageUrl,
  onPress,
}: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const rs = useRs();
  // Worked out in one place so that amounts, tone and the voided mark agree with each other.
  const figures = positionFigures({ position, invested, potentialPayout, settled, isClosed, marketStatus });
  const { tone, returns, voided } = figures;
  // Every side other than yes is worded and coloured as no.
  const yes = position.side === 'yes';
  // NaN and infinite values become 0. The text prints the rounded number as it is; the bar alone
  // limits it to 0 to 100, so that its width stays valid. At exactly 50 the bar still has the
  // colour of no, as yes needs more than half.
  const chance = Number.isFinite(chancePct) ? Math.round(chancePct) : 0;
  // Chooses the word in front of the result. The word carries the sign, which is why the amount
  // beside it is made absolute: a pnl of -250 reads as a loss of 250.
  const gain = tone === 'gain' || tone === 'settledGain';
  // Flat is tested first, so the sign decides only for results that isFlat does not claim.
  const returnColor = isFlat(returns) ? 'textSecondary' : returns >= 0 ? 'yes500' : 'no500';
  // The payout hangs on the side held: for a no position it comes when the event does not happen.
  // A closed position uses neither caption.
  const payoutCaption = yes ? 'portfolio.youGetIfThisComesTrue' : 'portfolio.youGetIfThisDoesNotComeTrue';

  // Built once and then returned bare or inside a Pressable, so both forms look the same. Voided
  // is tested before closed, since a voided position may be closed as well and should say the more
  // telling of the two.
  const card = (
    <Card variant="elevated" padding="cardPadding">
      <Box flexDirection="row" alignItems="flex-start" style={{ gap: rs(10) }}>
        <PositionBadge
          kind={position.kind}
          color={position.color}
          short={position.short}
          ticker={position.ticker}
          size={rs(40)}
          imageUrl={imageUrl}
          glyph={casinoGlyph(position.eventType, position.casinoGame)}
        />
        <Box flex={1}>
          <Text variant="cardTitle" color="textPrimary" {...LETTER_ROOM} numberOfLines={2}>
            {position.title}
          </Text>
          <Box
            flexDirection="row"
            flexWrap="wrap"
            alignItems="center"
            marginTop="space1"
            style={{ gap: rs(6) }}
          >
            <Chip fill={yes ? 'actionYes50' : 'actionNo50'} ink={yes ? 'actionYes700' : 'actionNo700'}>
              {t(yes ? 'portfolio.pickedYes' : 'portfolio.pickedNo')}
            </Chip>
            {voided ? (
              <Chip fill="no50" ink="no700">
                Voided
              </Chip>
            ) : isClosed ? (
              <Chip fill="neutral100" ink="textSecondary">
                Closed
              </Chip>
            ) : (
              <Chip fill="yes50" ink="yes700">
                Open
              </Chip>
            )}
            {settled && (
              <Text variant="caption" color="textSecondary" fontVariant={['tabular-nums']}>
                {settledLabel}
              </Text>
            )}
          </Box>
        </Box>
      </Box>

      {!isClosed && (
        <>
          <Box
            flexDirection="row"
            alignItems="baseline"
            justifyContent="space-between"
            gap="space2"
            marginTop="space2"
          >
            <Text variant="body" color="textSecondary" flexShrink={1}>
              <Text variant="labelBold">{chance}%</Text> {t('portfolio.chance')}
            </Text>
            <Text variant="labelStrong" color={TONE_COLOR[tone]} textAlign="right" flexShrink={1}>
              {tone === 'flat'
                ? t('portfolio.flatPosition')
                : `${t(gain ? 'portfolio.profit' : 'portfolio.loss')} ${wholeRupees(Math.abs(position.pnl))}`}
            </Text>
          </Box>
          <Box
            height={rs(6)}
            marginTop="space2"
            overflow="hidden"
            borderRadius="full"
            backgroundColor="neutral100"
          >
            <Box
              height="100%"
              width={`${Math.min(100, Math.max(0, chance))}%`}
              borderRadius="full"
              style={{ backgroundColor: chance > 50 ? colors.actionYes500 : colors.actionNo500 }}
            />
          </Box>
        </>
      )}

      <Box flexDirection="row" marginTop="space2" style={{ gap: rs(6) }}>
        <Figure
          caption={t('portfolio.youPutIn')}
          amount={wholeRupees(figures.invested)}
          color="textPrimary"
          struck={voided}
        />
        <Figure
          caption={t('portfolio.return')}
          amount={formatSignedRupee(returns).text}
          color={returnColor}
          struck={voided}
        />
        <Figure
          caption={t(isClosed ? 'portfolio.youGot' : payoutCaption)}
          lines={isClosed ? 1 : 3}
          amount={wholeRupees(figures.payout)}
          color={yes ? 'actionYes500' : 'actionNo500'}
          struck={voided}
          last
        />
      </Box>
    </Card>
  );
  // Without a handler there is no button role, so screen readers do not offer a press that does
  // nothing.
  return onPress ? (
    <Pressable role="button" onPress={onPress}>
      {card}
    </Pressable>
  ) : (
    card
  );
});
