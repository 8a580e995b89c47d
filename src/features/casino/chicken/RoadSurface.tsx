/*
 * Paints the still backdrop of the road: one SVG as wide as the whole world, with numbered
 * manholes and the finish flag laid over it as views. Positions come from the geometry passed in,
 * partly through farEdge and spotX, so the picture agrees with whatever else is placed by the same
 * measures. In the SVG the order of drawing counts: asphalt covers everything first, and grass,
 * pavement, kerbs and lane lines go on top.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Line, Rect } from 'react-native-svg';

import { farEdge, type RoadGeometry, spotX } from './road';
import { FlagSprite, ManholeSprite } from './sprites';

const ASPHALT = '#77777F';
const GRASS = '#7CB65A';
const PAVEMENT = '#B9B6AE';
const STONE = '#A19E96';
const KERB = 6;

/** The road without anything that moves. */
export const RoadSurface = memo(function RoadSurface({ g }: { g: RoadGeometry }) {
  const { startW, finishW, laneW, viewH, worldW, rowY, lanes } = g;
  const edge = farEdge(g);
  // Paving joints lie a fifth of the start width apart. At a width of 360 that is 25.875, and the
  // height of 331.2 takes ceil(12.8) = 13 of them, the first at y 0.
  const joint = 0.2 * startW;
  // A gap is 0.8 of a dash, so 14 / 1.8, nearly eight, dashes fit the height.
  const dash = viewH / 14;
  const strip = (x: number, width: number, fill: string) => (
    <Rect x={x} y={0} width={width} height={viewH} fill={fill} />
  );
  const manhole = 0.66 * laneW;
  const flag = 0.5 * finishW;
  return (
    <View style={StyleSheet.absoluteFill}>
      <Svg width={worldW} height={viewH}>
        {strip(0, worldW, ASPHALT)}
        {strip(0, 0.3 * startW, GRASS)}
        {strip(0.3 * startW, 0.7 * startW, PAVEMENT)}
        {Array.from({ length: Math.ceil(viewH / joint) }, (_, i) => (
          <Line
            key={i}
            x1={0.3 * startW}
            x2={startW}
            y1={i * joint}
            y2={i * joint}
            stroke={STONE}
            strokeWidth={1.5}
          />
        ))}
        {strip(startW - KERB, KERB, STONE)}
        {strip(edge, finishW, PAVEMENT)}
        {strip(edge, KERB, STONE)}
        {strip(worldW - 0.3 * finishW, 0.3 * finishW, GRASS)}
        {Array.from({ length: lanes - 1 }, (_, i) => (
          <Line
            key={i}
            x1={startW + (i + 1) * laneW}
            x2={startW + (i + 1) * laneW}
            y1={0}
            y2={viewH}
            stroke="#E9E9EE"
            strokeWidth={3}
            strokeDasharray={[dash, 0.8 * dash]}
          />
        ))}
      </Svg>
      {Array.from({ length: lanes }, (_, i) => (
        <View
          key={i}
          style={{ position: 'absolute', left: spotX(i + 1, g) - manhole / 2, top: rowY - manhole / 2 }}
        >
          <ManholeSprite size={manhole} label={String(i + 1)} />
        </View>
      ))}
      <View style={{ position: 'absolute', left: edge + (finishW - flag) / 2, top: rowY - 1.4 * flag }}>
        <FlagSprite size={flag} />
      </View>
    </View>
  );
});
