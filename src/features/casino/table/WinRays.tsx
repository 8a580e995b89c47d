import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';

import { useTheme } from '@/theme/theme';

const RAYS = 14;
const REACH = 420;

/** One path for all rays: wedges around the middle, as wide as the gaps between them. */
const RAYS_PATH = Array.from({ length: RAYS }, (_, ray) => {
  const corner = (turn: number) => {
    const angle = (2 * Math.PI * (ray + turn)) / RAYS;
    return `${Math.round(REACH * Math.cos(angle))} ${Math.round(REACH * Math.sin(angle))}`;
  };
  return `M0 0L${corner(0)}L${corner(0.5)}Z`;
}).join('');

/** Light behind what the user has won. */
export const WinRays = memo(function WinRays() {
  const { diceOnDark } = useTheme().colors;
  return (
    <View aria-hidden style={styles.layer}>
      <Svg width="100%" height="100%" viewBox="-150 -90 300 300" preserveAspectRatio="xMidYMin slice">
        <Path d={RAYS_PATH} fill={diceOnDark} opacity={0.13} />
      </Svg>
    </View>
  );
});

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
