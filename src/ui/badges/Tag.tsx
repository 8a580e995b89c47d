/*
 * Draws a one-line label in a frame styled by the theme's tagVariants; the variant also decides
 * the colour of the text.
 */
import { boxRestyleFunctions, createVariant, type VariantProps } from '@shopify/restyle';
import type { ComponentProps, ReactNode } from 'react';

import type { Theme } from '@/theme/theme';

import { createThemed } from '../createThemed';
import { type Box, LETTER_ROOM, Text } from '../primitives';

const Frame = createThemed<VariantProps<Theme, 'tagVariants', 'look'> & ComponentProps<typeof Box>, Theme>([
  createVariant<Theme, 'tagVariants', 'look'>({ property: 'look', themeKey: 'tagVariants' }),
  ...(boxRestyleFunctions as never[]),
]);

interface Props {
  variant?: 'default' | 'compact' | 'brand' | 'neutral';
  children: ReactNode;
}

/** A small outlined label: a category, a format. */
export function Tag({ variant = 'default', children }: Props) {
  // The default variant is passed on as undefined, so the frame takes just the defaults of
  // tagVariants. Only brand changes the text colour; compact and neutral differ from the default
  // in the frame alone.
  return (
    <Frame look={variant === 'default' ? undefined : variant} flexShrink={1} maxWidth="100%">
      <Text
        variant="footnote"
        color={variant === 'brand' ? 'secondary700' : 'textSecondary'}
        {...LETTER_ROOM}
        flexShrink={1}
        numberOfLines={1}
      >
        {children}
      </Text>
    </Frame>
  );
}
