import type { GestureResponderEvent, ViewProps } from 'react-native';

import { beginPress, endPress } from '@/ui/doubleTap';

/** For the view that holds the whole app: a press that it takes for itself reaches nothing else. */
export const doubleTapGuard: ViewProps = {
  onStartShouldSetResponderCapture: ({ nativeEvent }: GestureResponderEvent) => {
    const { pageX: x, pageY: y, timestamp: atMs, target } = nativeEvent;
    return beginPress({ x, y, atMs, target });
  },
  onTouchEnd: ({ nativeEvent }: GestureResponderEvent) => endPress(nativeEvent.timestamp),
};
