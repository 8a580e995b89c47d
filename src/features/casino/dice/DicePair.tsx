/*
 * Sets two dice side by side and chooses between the rolled values and a resting pair. Each die
 * takes up only its own size in the layout, while its larger canvas is laid over that box.
 */
import { View } from 'react-native';

import { useReducedMotion } from '@/theme/motion';
import { useRs } from '@/theme/theme';

import { CUBE_CANVAS_SCALE, DiceCube } from './DiceCube';

interface Props {
  dieA: number | null;
  dieB: number | null;
  rolling: boolean;
  size: number;
  revealKey: string;
}

/** What the dice show while nobody knows better. */
const UNROLLED = [4, 2] as const;
const PHASES = [0, 0.37];

/** The two dice of the playfield. */
export function DicePair({ dieA, dieB, rolling, size, revealKey }: Props) {
  const rs = useRs();
  const still = useReducedMotion();
  // Both values must be known and the roll over; a single known die still shows the resting pair.
  const rolled = !rolling && dieA !== null && dieB !== null ? ([dieA, dieB] as const) : null;
  // Half of the canvas's surplus on each side: a size of 100 gives 21, which centres the 142
  // canvas on its box.
  const overlap = (size * (CUBE_CANVAS_SCALE - 1)) / 2;
  return (
    <View style={{ flexDirection: 'row', gap: rs(10) }}>
      {(rolled ?? UNROLLED).map((value, place) => (
        <View key={place} style={{ width: size, height: size }}>
          <View style={{ position: 'absolute', left: -overlap, top: -overlap }}>
            <DiceCube
              value={value}
              rolling={rolling}
              size={size}
              phase={PHASES[place]!}
              still={still}
              revealKey={revealKey}
              label={rolled ? `Die showing ${value}` : 'Die not yet rolled'}
            />
          </View>
        </View>
      ))}
    </View>
  );
}
