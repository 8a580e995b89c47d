import { StyleSheet, View } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';

const LINES = { stroke: 'rgba(255,255,255,0.055)', strokeWidth: 1.5, fill: 'none' };

/** Half a court, seen from above. Fills its parent, behind what comes after it. */
export const TennisCourtLines = () => (
  <View aria-hidden style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}>
    <Svg width="100%" height="100%" viewBox="0 0 400 260" preserveAspectRatio="xMidYMid slice">
      <Rect x={20} y={30} width={360} height={260} rx={2} {...LINES} />
      <Path d="M52 30V290M348 30V290M52 118H348M200 118V290" {...LINES} />
    </Svg>
  </View>
);
