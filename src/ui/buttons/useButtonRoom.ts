import { useWindowDimensions } from 'react-native';

const FINGER = 44;

/**
 * Keeps long labels whole in a button of fixed height: over as many lines as fit. With the system's larger
 * letters the button grows instead. `taken` is the part of the height where no text can be.
 */
export function useButtonRoom(height: number, lineHeight: number, taken = 0) {
  const { fontScale } = useWindowDimensions();
  const slop = Math.max(0, (FINGER - height) / 2);
  const hitSlop = { top: slop, bottom: slop };
  return fontScale > 1
    ? { hitSlop, lines: 2, frame: { height: 'auto', minHeight: height } as const, paddingVertical: 4 }
    : {
        hitSlop,
        lines: Math.max(1, Math.floor((height - taken) / lineHeight)),
        frame: { height },
        paddingVertical: 0,
      };
}
