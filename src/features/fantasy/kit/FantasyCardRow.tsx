import type { ReactNode } from 'react';

import type { ColorToken } from '@/theme/palette';
import { Box } from '@/ui/primitives';

interface Props {
  isFirst: boolean;
  isLast: boolean;
  backgroundColor?: ColorToken;
  children: ReactNode;
}

/** One row of a card too long to be drawn at once: a list's rows bring the card's edges and dividers themselves. */
export const FantasyCardRow = ({ isFirst, isLast, backgroundColor = 'surfaceCard', children }: Props) => (
  <Box
    marginHorizontal="pageGutter"
    borderLeftWidth={1}
    borderRightWidth={1}
    borderTopWidth={1}
    borderBottomWidth={isLast ? 1 : 0}
    borderColor="borderDefault"
    borderTopLeftRadius={isFirst ? 'lg' : undefined}
    borderTopRightRadius={isFirst ? 'lg' : undefined}
    borderBottomLeftRadius={isLast ? 'lg' : undefined}
    borderBottomRightRadius={isLast ? 'lg' : undefined}
    backgroundColor={backgroundColor}
  >
    {children}
  </Box>
);
