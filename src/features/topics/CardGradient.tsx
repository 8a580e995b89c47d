import { useId, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

interface Props {
  /** No other gradient on the screen has it. */
  id: string;
  start: string;
  end: string;
}

/** Fills its parent from corner to corner, behind what comes after it. */
export function CardGradient({ id, start, end }: Props) {
  // Drawings on the web share their names, also with screens below this one.
  const gradientId = `${id}-${useId()}`;
  const [size, setSize] = useState({ width: 0, height: 0 });
  return (
    <View
      style={[StyleSheet.absoluteFill, { backgroundColor: start, pointerEvents: 'none' }]}
      onLayout={({ nativeEvent: { layout } }) => {
        const { width, height } = layout;
        if (width !== size.width || height !== size.height) setSize({ width, height });
      }}
    >
      {size.width > 0 && start !== end && (
        <Svg {...size}>
          <Defs>
            <LinearGradient id={gradientId} x1={0} y1={0} x2={1} y2={1}>
              <Stop offset={0} stopColor={start} />
              <Stop offset={1} stopColor={end} />
            </LinearGradient>
          </Defs>
          <Rect {...size} fill={`url(#${gradientId})`} />
        </Svg>
      )}
    </View>
  );
}
