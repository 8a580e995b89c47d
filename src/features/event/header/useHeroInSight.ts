import { useState } from 'react';
import { type SharedValue, useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

export interface HeroScroll {
  scrollY?: SharedValue<number>;
  /** Where the hero ends and the markets begin. */
  marketsTop?: SharedValue<number>;
}

/** Whether a hero that scrolls away with its page is still to be seen. */
export function useHeroInSight({ scrollY, marketsTop }: HeroScroll): boolean {
  const [inSight, setInSight] = useState(true);
  useAnimatedReaction(
    () => {
      const end = marketsTop?.get() ?? 0;
      return end <= 0 || (scrollY?.get() ?? 0) < end;
    },
    (now, before) => {
      if (now !== (before ?? true)) scheduleOnRN(setInSight, now);
    },
    [scrollY, marketsTop],
  );
  return inSight;
}
