import { useEffect, useRef } from 'react';

type Press = Record<'onPress' | 'onPressIn' | 'onPressOut', () => void>;

/** Lists give a card to another match at any moment, even under the finger. Such a press is meant for neither. */
export function useSteadyPress(subject: string, { onPress, onPressIn, onPressOut }: Press): Press {
  const touch = useRef({ isOn: false, isLost: false });
  useEffect(() => {
    const held = touch.current;
    return () => {
      held.isLost = held.isOn;
    };
  }, [subject]);
  return {
    onPress: () => {
      const { isLost } = touch.current;
      touch.current.isLost = false;
      if (!isLost) onPress();
    },
    onPressIn: () => {
      Object.assign(touch.current, { isOn: true, isLost: false });
      onPressIn();
    },
    onPressOut: () => {
      touch.current.isOn = false;
      onPressOut();
    },
  };
}
