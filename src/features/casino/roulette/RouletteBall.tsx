/*
 * Shows the wheel until there is a number to tell, and then a disc in that pocket's colour with
 * the number on it.
 */
import { View } from 'react-native';

import { roulettePocketColor } from '@/market/betCodes';
import { useTheme } from '@/theme/theme';
import { Text } from '@/ui/primitives';

import { POCKET_COLORS, RouletteWheel } from './RouletteWheel';

interface Props {
  /** Where it landed, once that may be seen. */
  number: number | null;
  spinning: boolean;
  /**
   * Radius and border follow from it: 50 gives a radius of 25 and a border of 3. Below about 34
   * the border stays at 2.
   */
  size: number;
}

/** The wheel while the ball is in play, and then the ball with its number. */
export function RouletteBall({ number, spinning, size }: Props) {
  const { colors } = useTheme();
  // A spin takes precedence over a number that is already known. The test is against null because
  // 0 is a real pocket.
  if (spinning || number === null) return <RouletteWheel size={size} spinning={spinning} />;
  return (
    <View
      accessible
      role="img"
      aria-label={`Ball landed on ${number}`}
      style={{
        width: size,
        height: size,
        alignItems: 'center',
        justifyContent: 'center',
        borderRadius: size / 2,
        borderWidth: Math.max(2, 0.06 * size),
        borderColor: colors.diceOnDark,
        backgroundColor: colors[POCKET_COLORS[roulettePocketColor(number)]],
      }}
    >
      <Text
        variant="diceClock"
        color="diceOnDark"
        numberOfLines={1}
        adjustsFontSizeToFit
        fontVariant={['tabular-nums']}
      >
        {number}
      </Text>
    </View>
  );
}
