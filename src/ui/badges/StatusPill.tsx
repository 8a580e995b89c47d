/*
 * Draws a status word in a pill whose look depends on its kind. The same kind picks three things:
 * the frame from the theme's variants, the lettering from the theme's text variants, and the mark
 * in front from MARKS. A new kind needs an entry for each.
 */
import { boxRestyleFunctions, createVariant, type VariantProps } from '@shopify/restyle';
import type { ComponentProps, ReactNode } from 'react';

import type { MarketStatusKind } from '@/market/types';
import type { ColorToken } from '@/theme/palette';
import { type Theme, useTheme } from '@/theme/theme';

import type { IconName } from '../iconGlyphs';
import { createThemed } from '../createThemed';
import { Box, Icon, LETTER_ROOM, Text } from '../primitives';

/**
 * A box that also takes a kind and looks it up in the theme's statusPillVariants.
 */
const Frame = createThemed<
  VariantProps<Theme, 'statusPillVariants', 'kind'> & ComponentProps<typeof Box>,
  Theme
>([
  createVariant<Theme, 'statusPillVariants', 'kind'>({ property: 'kind', themeKey: 'statusPillVariants' }),
  ...(boxRestyleFunctions as never[]),
]);

/**
 * An entry with an icon draws that icon, one without draws a small dot in its colour, and null
 * draws no mark at all.
 */
const MARKS: Record<MarketStatusKind, { icon?: IconName; color: ColorToken } | null> = {
  live: { color: 'no500' },
  open: { color: 'yes500' },
  hot: { icon: 'flame', color: 'warning700' },
  closing: { icon: 'clock', color: 'warning700' },
  suspended: { icon: 'lock', color: 'warning700' },
  closed: { icon: 'clock', color: 'textSecondary' },
  voided: { icon: 'clock', color: 'textSecondary' },
  new: null,
  settled: null,
};

interface Props {
  kind?: MarketStatusKind;
  /**
   * Tightens the padding from 8 by 3 to 6 by 2; the lettering and the mark keep their size.
   */
  compact?: boolean;
  children: ReactNode;
}

/** Says in one word how a market or an event stands. */
export function StatusPill({ kind = 'live', compact = false, children }: Props) {
  // The defaults are spread first and the kind's look after them, so the kind wins where both set
  // the same property.
  const { statusPillTextVariants: looks } = useTheme();
  const mark = MARKS[kind];
  return (
    <Frame
      kind={kind}
      flexShrink={1}
      maxWidth="100%"
      style={
        compact ? { paddingHorizontal: 6, paddingVertical: 2 } : { paddingHorizontal: 8, paddingVertical: 3 }
      }
    >
      {mark?.icon && <Icon name={mark.icon} size={11} stroke={2} color={mark.color} />}
      {mark && !mark.icon && (
        <Box width={5} height={5} borderRadius="full" backgroundColor={mark.color} flexShrink={0} />
      )}
      <Text {...looks.defaults} {...looks[kind]} {...LETTER_ROOM} flexShrink={1} numberOfLines={1}>
        {children}
      </Text>
    </Frame>
  );
}
