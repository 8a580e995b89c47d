/*
 * Shows two columns of rupee figures: at the left what was invested, at the right the current
 * value with the returns in small type below it, or the returns alone where no current value is
 * given. The amounts come as the server tells them and are parsed and formatted while drawing.
 * During loading each column keeps its label and shows a grey block for its number, so the card
 * doesn't change its shape when the figures arrive.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { formatInrAmount, parseRupeeString } from '@/market/money';
import type { ServerAmount } from '@/market/types';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

/**
 * Shares its name with the component below. TypeScript keeps types and values apart: in a
 * signature it is this type, in a tag the component.
 */
type Amount = ServerAmount | null;

interface Props {
  invested?: Amount;
  /** Without it the returns stand in its place. */
  currentValue?: Amount;
  returns?: Amount;
  isLoading: boolean;
  /**
   * Takes the place of the translated word both as a column's label and in the line under the
   * current value.
   */
  returnsLabel?: string;
}

/**
 * Only null and undefined count as absent. An amount of zero is given, and is drawn.
 */
const isGiven = (amount: Amount | undefined): amount is ServerAmount =>
  amount !== undefined && amount !== null;

/** What the holdings below have cost and brought, all together. */
export function PortfolioSummaryCard({ invested, currentValue, returns, isLoading, returnsLabel }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // A current value alone doesn't bring the card up: it takes invested, returns or loading.
  if (!isGiven(invested) && !isGiven(returns) && !isLoading) return null;

  const gain = parseRupeeString(returns);
  // The sign is written apart from the number: -12.4 gives '-' and the formatted 12.4. Zero gets
  // '+' and the colour of a gain.
  const gainText = `${gain >= 0 ? '+' : '-'}${formatInrAmount(Math.abs(gain))}`;
  const gainColor = gain >= 0 ? 'actionYes500' : 'actionNo500';
  const label = returnsLabel ?? t('market.returns');
  return (
    <Box
      justifyContent="center"
      marginHorizontal="pageGutter"
      borderRadius="lg"
      borderWidth={1}
      borderColor="borderDefault"
      backgroundColor="secondary50"
      style={{ minHeight: rs(86) }}
    >
      <Box flexDirection="row">
        <Column label={t('portfolio.totalInvested')}>
          {isLoading ? <Waiting /> : <Amount>{formatInrAmount(parseRupeeString(invested))}</Amount>}
        </Column>
        <Box width={1} alignSelf="center" backgroundColor="borderDefault" style={{ height: rs(40) }} />
        {isGiven(currentValue) ? (
          <Column label={t('portfolio.currentValue')}>
            {isLoading ? (
              <Waiting />
            ) : (
              <>
                <Amount>{formatInrAmount(parseRupeeString(currentValue))}</Amount>
                {isGiven(returns) && (
                  <Text
                    variant="metaStrong"
                    color={gainColor}
                    fontVariant={['tabular-nums']}
                    {...FITTED}
                  >{`${label}: ${gainText}`}</Text>
                )}
              </>
            )}
          </Column>
        ) : (
          <Column label={label}>
            {isLoading ? <Waiting /> : <Amount color={gainColor}>{gainText}</Amount>}
          </Column>
        )}
      </Box>
    </Box>
  );
}

/**
 * A long amount shrinks to as little as 65% of its size before it is cut off, and doesn't wrap to
 * a second line.
 */
const FITTED = { ...LETTER_ROOM, numberOfLines: 1, adjustsFontSizeToFit: true, minimumFontScale: 0.65 };

/**
 * Without minWidth 0 a long text could push its column wider than the other half.
 */
const Column = ({ label, children }: { label: string; children: ReactNode }) => (
  <Box flex={1} minWidth={0} alignItems="center" gap="space1" paddingHorizontal="space2">
    <Text variant="meta" color="textSecondary" {...FITTED}>
      {label}
    </Text>
    {children}
  </Box>
);

const Amount = ({ color = 'textPrimary', children }: { color?: ColorToken; children: string }) => (
  <Text variant="amountStrong" color={color} fontVariant={['tabular-nums']} {...FITTED}>
    {children}
  </Text>
);

const Waiting = () => <SkeletonBlock width={64} height={14} />;
