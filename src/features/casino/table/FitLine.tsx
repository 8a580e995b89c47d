import type { ComponentProps } from 'react';

import { LETTER_ROOM, Text } from '@/ui/primitives';

interface Props extends ComponentProps<typeof Text> {
  /** How small the letters may become, as a share of their size. */
  smallest?: number;
}

/** One line whose letters shrink where there is no room for them. */
export const FitLine = ({ smallest = 0.6, style, ...props }: Props) => (
  <Text
    {...props}
    numberOfLines={1}
    adjustsFontSizeToFit
    minimumFontScale={smallest}
    style={[LETTER_ROOM.style, style]}
  />
);
