/*
 * Fills the breakdown sheet: the portfolio value with its total return, then a section for trading
 * and one for account activity. Some figures come in as numbers from the caller, the rest as rupee
 * strings inside earnings that are parsed here. Row decides for each amount whether it gets a sign
 * and a colour; ReturnLine does so for the total by a rule of its own.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import type { PortfolioEarnings } from '@/api/portfolio';
import {
  formatInrBrief,
  formatSignedCurrentValue,
  formatSignedRupee,
  parseRupeeString,
} from '@/market/money';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';
import { SheetFrame } from '@/ui/sheets/SheetFrame';
import { SheetHeader } from '@/ui/sheets/SheetHeader';

interface Props {
  earnings: PortfolioEarnings;
  /** Rupees, like all amounts here. */
  portfolioValue: number;
  totalReturn: number;
  realTimeInvested: number;
  realTimeCurrentValue: number;
  realTimeUnrealizedPnl: number;
  onClose: () => void;
}

/**
 * Long amounts shrink to stay on one line, down to the minimumFontScale set beside it.
 */
const FITTED = { numberOfLines: 1, adjustsFontSizeToFit: true };

/** What the user's money is made of: what trading brought, and what came in and went out. */
export function PortfolioBreakdownContent({
  earnings,
  portfolioValue,
  totalReturn,
  realTimeInvested: invested,
  realTimeCurrentValue: current,
  realTimeUnrealizedPnl,
  onClose,
}: Props) {
  const { t } = useTranslation();
  const { cashFlow, tradingPnl, truncated } = earnings;
  const { realized, marketPayouts } = tradingPnl.markets;
  // The current value row is neutral and would have no gain colour, so it gets one here: with 500
  // invested, 520 is yes500, 480 is no500, and exactly 500 is muted.
  const currentColor = current === invested ? 'textSecondary' : current > invested ? 'yes500' : 'no500';
  return (
    <SheetFrame textOnly header={<SheetHeader title={t('portfolio.breakdownTitle')} onClose={onClose} />}>
      <Box alignItems="center" gap="space1" paddingVertical="space5">
        <Text variant="label">{t('portfolio.portfolioValue')}</Text>
        <Text variant="heroValue" fontVariant={['tabular-nums']} {...FITTED} minimumFontScale={0.7}>
          {formatInrBrief(portfolioValue)}
        </Text>
        <ReturnLine rupees={totalReturn} />
      </Box>
      {truncated && (
        <Box marginBottom="space4" padding="space3" borderRadius="md" backgroundColor="surfaceInput">
          <Text variant="note">{t('portfolio.replayCapWarning')}</Text>
        </Box>
      )}
      <Section title={t('portfolio.tradingSection')}>
        <Row label={t('portfolio.marketInvested')} rupees={invested} neutral />
        <Row label={t('portfolio.currentValue')} rupees={current} neutral color={currentColor} />
        <Row label={t('portfolio.marketsRealized')} rupees={parseRupeeString(realized)} />
        <Row label={t('portfolio.marketsOpen')} rupees={realTimeUnrealizedPnl} isLast />
      </Section>
      <Section title={t('portfolio.accountActivity')}>
        <Row label={t('portfolio.settlementWins')} rupees={parseRupeeString(marketPayouts)} />
        <Row label={t('portfolio.deposits')} rupees={parseRupeeString(cashFlow.deposits)} />
        <Row
          label={t('portfolio.withdrawals')}
          rupees={parseRupeeString(cashFlow.withdrawals)}
          neutral
          isLast
        />
      </Section>
      <Text variant="note">{t('portfolio.breakdownFootnote')}</Text>
    </SheetFrame>
  );
}

function ReturnLine({ rupees }: { rupees: number }) {
  const { t } = useTranslation();
  // Only an exact 0 is flat; SMALL does not apply here, so 0.3 still gets an arrow.
  if (rupees === 0) {
    return (
      <Text variant="label" color="textSecondary">
        {t('portfolio.flatPosition')}
      </Text>
    );
  }
  // Arrow and colour both follow gain, so the direction can be told without the colour.
  const { text, gain } = formatSignedRupee(rupees);
  return (
    <Text variant="labelStrong" color={gain ? 'yes700' : 'no700'} fontVariant={['tabular-nums']}>
      {`${gain ? '▲' : '▼'} ${text} ${t('portfolio.totalReturn')}`}
    </Text>
  );
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Box marginBottom="space5">
    <Text variant="sectionOverline" color="textSecondary" role="heading">
      {title}
    </Text>
    {children}
  </Box>
);

/** Below this a gain or loss has neither sign nor colour. */
const SMALL = 0.5;

interface RowProps {
  label: string;
  rupees: number;
  /** An amount, and neither a gain nor a loss. */
  neutral?: boolean;
  /**
   * Wins over the colour that Row would choose.
   */
  color?: ColorToken;
  isLast?: boolean;
}

/**
 * The amount column has a fixed width, so the amounts line up and a long label wraps to at most
 * three lines.
 */
function Row({ label, rupees, neutral = false, color, isLast = false }: RowProps) {
  const rs = useRs();
  // The bound itself is not small: 0.5 is signed, 0.4 is not.
  const isSmall = Math.abs(rupees) < SMALL;
  const isSigned = !neutral && !isSmall;
  // Three cases: -250 is signed and no500; 0.4 is unsigned and textSecondary, neutral or not; a
  // neutral 250 is unsigned and textPrimary. Unsigned amounts go through Math.abs, so a neutral
  // -1000 shows without its minus.
  const usual = isSigned ? (rupees >= 0 ? 'yes500' : 'no500') : isSmall ? 'textSecondary' : 'textPrimary';
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      paddingVertical="space3"
      borderBottomWidth={isLast ? 0 : 1}
      borderColor="surfaceDivider"
    >
      <Text variant="bodySm" flex={1} numberOfLines={3}>
        {label}
      </Text>
      <Text
        variant="bodyStrong"
        color={color ?? usual}
        textAlign="right"
        fontVariant={['tabular-nums']}
        {...FITTED}
        minimumFontScale={0.75}
        style={{ width: rs(128) }}
      >
        {isSigned ? formatSignedCurrentValue(rupees, rupees) : formatInrBrief(Math.abs(rupees))}
      </Text>
    </Box>
  );
}
