import { useRs } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

import { StatBar } from './StatBar';

interface Figure {
  value: number;
  text: string;
}

interface Props {
  home: Figure;
  away: Figure;
  /** Of each figure's place, in design pixels. */
  width: number;
}

/** Two figures and between them their shares of the sum; the larger one stands out. */
export function StatFigures({ home, away, width }: Props) {
  const rs = useRs();
  const figure = (own: Figure, other: Figure, textAlign: 'left' | 'right') => (
    <Text
      variant={own.value >= other.value ? 'labelStrong' : 'label'}
      width={rs(width)}
      textAlign={textAlign}
      fontVariant={['tabular-nums']}
      numberOfLines={1}
    >
      {own.text}
    </Text>
  );
  return (
    <Box flexDirection="row" alignItems="center">
      {figure(home, away, 'left')}
      <StatBar home={home.value} away={away.value} height={4} />
      {figure(away, home, 'right')}
    </Box>
  );
}
