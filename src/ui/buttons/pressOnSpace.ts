import { Platform } from 'react-native';

interface Key {
  key: string;
  preventDefault: () => void;
}

/** In the browser the space bar presses only what has the role of a button; this adds tabs, radios and boxes. */
export const pressOnSpace = (press: () => void) =>
  Platform.OS === 'web' && {
    onKeyDown: (event: Key) => {
      if (event.key !== ' ') return;
      event.preventDefault(); // the page would scroll
      press();
    },
  };
