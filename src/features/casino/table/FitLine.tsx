import type { ComponentProps } from 'react';

import type { Theme } from '@/theme/theme';
import { LETTER_ROOM, Text } from '@/ui/primitives';

export interface FitLineProps extends Omit<
  ComponentProps<typeof Text>,
  'variant' | 'fontSize' | 'children' | 'numberOfLines'
> {
  variant: Exclude<keyof Theme['textVariants'], 'defaults'>;
  fontSize?: number;
  /** How small the letters may become, as a share of their size. */
  smallest?: number;
  children: string;
}

/** One line whose letters shrink where there is no room for them. */
export const FitLine = ({ smallest = 0.6, style, ...props }: FitLineProps) => (
  <Text
    {...props}
    numberOfLines={1}
    adjustsFontSizeToFit
    minimumFontScale={smallest}
    style={[LETTER_ROOM.style, style]}
  />
);
