/*
 * Draws the ground in layers whose order matters: grass, lighter bands, the boundary ellipse, the
 * strip with a wicket at either end, and last a shade over the whole. onLayout puts the measured
 * size in state and the shapes are computed from it, so after the first layout the drawing's units
 * match those of the view. It takes no touches and is hidden from screen readers.
 */
import { useId, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, Ellipse, G, Line, LinearGradient, Rect, Stop } from 'react-native-svg';

/**
 * Odd twelfths of the height, counted from 0, so tinted and plain bands alternate. At a height of
 * 560 band 1 starts at 46.7 and is 46.7 high.
 */
const BANDS = [1, 3, 5, 7, 9, 11];
const WOOD = '#5C3D1E';

/** A cricket ground, as large as what it lies behind. */
export function FantasyPitchBackdrop() {
  // The same suffix goes into the gradient ids and into the url(#…) fills that name them, and the
  // two must stay alike. Characters other than letters, digits and underscores are dropped, as
  // punctuation from useId could break such a reference.
  const id = useId().replace(/\W/g, ''); // in a browser all drawings of the page share their names
  // Serves until the first layout; the picture is stretched to the view meanwhile, since
  // preserveAspectRatio is none.
  const [{ width, height }, setSize] = useState({ width: 375, height: 560 });
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // A layout without area is passed over, which keeps the viewBox from becoming empty.
    if (layout.width > 0 && layout.height > 0) setSize({ width: layout.width, height: layout.height });
  };
  // Shares of the ground with an upper limit. For 375 by 560 the width is min(48.75, 46) = 46 and
  // the height min(89.6, 92) = 89.6, so x is 164.5 and y is 235.2.
  const stripWidth = Math.min(width * 0.13, 46);
  const stripHeight = Math.min(height * 0.16, 92);
  const x = (width - stripWidth) / 2;
  const y = (height - stripHeight) / 2;
  return (
    <View aria-hidden pointerEvents="none" onLayout={measure} style={StyleSheet.absoluteFill}>
      <Svg width="100%" height="100%" viewBox={`0 0 ${width} ${height}`} preserveAspectRatio="none">
        <Defs>
          <Fade
            id={`grass${id}`}
            stops={[
              [0, '#15803D'],
              [0.5, '#16A34A'],
              [1, '#14532D'],
            ]}
          />
          <Fade
            id={`strip${id}`}
            stops={[
              [0, '#C9AC81'],
              [0.5, '#D8BE96'],
              [1, '#BA9C6E'],
            ]}
          />
          <Fade
            id={`shade${id}`}
            stops={[
              [0, '#000', 0.22],
              [0.3, '#000', 0.04],
              [0.7, '#000', 0.04],
              [1, '#000', 0.28],
            ]}
          />
        </Defs>
        <Rect width={width} height={height} fill={`url(#grass${id})`} />
        {BANDS.map((band) => (
          <Rect
            key={band}
            y={(band * height) / 12}
            width={width}
            height={height / 12}
            fill="#fff"
            fillOpacity={0.045}
          />
        ))}
        <Ellipse
          cx={width / 2}
          cy={height / 2}
          rx={width * 0.465}
          ry={height * 0.475}
          fill="none"
          stroke="#fff"
          strokeOpacity={0.36}
          strokeWidth={1.2}
        />
        <Rect
          x={x}
          y={y}
          width={stripWidth}
          height={stripHeight}
          rx={3}
          fill={`url(#strip${id})`}
          fillOpacity={0.82}
          stroke="#fff"
          strokeOpacity={0.3}
          strokeWidth={0.6}
        />
        <Wicket x={x} width={stripWidth} crease={y + 13} base={y + 9} stumps={y + 8} />
        <Wicket
          x={x}
          width={stripWidth}
          crease={y + stripHeight - 13}
          base={y + stripHeight - 9}
          stumps={y + stripHeight - 8}
        />
        <Rect width={width} height={height} fill={`url(#shade${id})`} />
      </Svg>
    </View>
  );
}

/**
 * A gradient from top to bottom. The offsets serve as React keys too, so two stops of one gradient
 * can't share an offset.
 */
const Fade = ({ id, stops }: { id: string; stops: [at: number, color: string, opacity?: number][] }) => (
  <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
    {stops.map(([at, color, opacity = 1]) => (
      <Stop key={at} offset={at} stopColor={color} stopOpacity={opacity} />
    ))}
  </LinearGradient>
);

interface WicketProps {
  x: number;
  width: number;
  /**
   * This and the next two are heights in the drawing, not distances from the strip's edge: with y
   * at 235.2 the upper wicket gets crease 248.2, base 244.2 and stumps 243.2, and the lower one
   * mirrors them.
   */
  crease: number;
  base: number;
  stumps: number;
}

const Wicket = ({ x, width, crease, base, stumps }: WicketProps) => (
  <G>
    <Line
      x1={x + 2}
      y1={crease}
      x2={x + width - 2}
      y2={crease}
      stroke="#fff"
      strokeOpacity={0.85}
      strokeWidth={0.8}
    />
    <Line x1={x + width * 0.3} y1={base} x2={x + width * 0.7} y2={base} stroke={WOOD} strokeWidth={0.8} />
    {[-3, 0, 3].map((beside) => (
      <Circle key={beside} cx={x + width / 2 + beside} cy={stumps} r={0.9} fill={WOOD} />
    ))}
  </G>
);
