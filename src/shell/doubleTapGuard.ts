import {
  DeviceEventEmitter,
  type GestureResponderEvent,
  type TextInputProps,
  type ViewProps,
} from 'react-native';

import { beginPress, endPress, forgetTaps } from '@/ui/doubleTap';

// Heard by everybody, while a listener of `BackHandler` may keep the press from those before it.
DeviceEventEmitter.addListener('hardwareBackPress', forgetTaps);

/**
 * For the view that holds the whole app: a press that it takes for itself reaches nothing else. Those by a screen reader or
 * a switch are no touches, and don't come by here.
 */
export const doubleTapGuard: ViewProps & Pick<TextInputProps, 'onKeyPress'> = {
  onStartShouldSetResponderCapture: ({ nativeEvent }: GestureResponderEvent) => {
    const { pageX: x, pageY: y, timestamp: atMs, target } = nativeEvent;
    return beginPress({ x, y, atMs, target });
  },
  onTouchEnd: ({ nativeEvent }: GestureResponderEvent) => endPress(nativeEvent.timestamp),
  onKeyPress: forgetTaps, // in whichever field
};
