/*
 * Lays out the figures at the foot of a portfolio row, each a label with a bold value, and colours
 * returns by their sign. The wrapping boxes take no touches themselves but leave them to their
 * children, while the figures take none at all.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';

import { formatSignedRupee } from '@/market/money';
import type { ColorToken } from '@/theme/palette';
import { Box, Text } from '@/ui/primitives';

/** The last line of a row of the portfolio: what was paid, and what it has brought. */
export const HoldingFigures = ({ gap, children }: { gap: 'space3' | 'space4'; children: ReactNode }) => (
  <Box
    flexDirection="row"
    flexWrap="wrap"
    alignItems="center"
    justifyContent="space-between"
    columnGap={gap}
    rowGap="space1"
    style={styles.letsThrough}
  >
    {children}
  </Box>
);

interface FigureProps {
  label: string;
  value: string;
  color?: ColorToken;
  /** The market was voided, and the figure doesn't count. */
  struck?: boolean;
}

export const HoldingFigure = ({ label, value, color = 'textPrimary', struck = false }: FigureProps) => (
  <Text variant="caption" color="textSecondary" style={styles.untouched}>
    {label}{' '}
    <Text
      variant="captionBold"
      color={color}
      fontVariant={['tabular-nums']}
      textDecorationLine={struck ? 'line-through' : 'none'}
    >
      {value}
    </Text>
  </Text>
);

/**
 * Returns this close to zero, the bound included, count as neither gain nor loss: -0.00005 gets
 * textSecondary, 0.01 gets yes500 and -0.01 no500.
 */
const FLAT = 0.0001;
export const returnsColor = (rupees: number): ColorToken =>
  Math.abs(rupees) <= FLAT ? 'textSecondary' : rupees > 0 ? 'yes500' : 'no500';

interface ReturnsProps {
  rupees: number;
  struck?: boolean;
  /** Before the figure. */
  children?: ReactNode;
}

/**
 * The colour follows the number itself and not its formatted text, so rounding in the text can't
 * change it.
 */
export function HoldingReturns({ rupees, struck, children }: ReturnsProps) {
  const { t } = useTranslation();
  return (
    <Box flexDirection="row" alignItems="center" gap="space1" style={styles.letsThrough}>
      {children}
      <HoldingFigure
        label={t('market.returns')}
        value={formatSignedRupee(rupees).text}
        color={returnsColor(rupees)}
        struck={struck}
      />
    </Box>
  );
}

/**
 * 'none' shuts out an element with all its children; 'box-none' shuts out the element alone, so a
 * button inside it still works.
 */
const styles = StyleSheet.create({
  untouched: { pointerEvents: 'none' },
  letsThrough: { pointerEvents: 'box-none' },
});
