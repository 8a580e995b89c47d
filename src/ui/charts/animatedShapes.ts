/*
 * Wraps SVG paths and circles so that Reanimated can animate their props.
 */
import Animated from 'react-native-reanimated';
import { Circle, Path } from 'react-native-svg';

export const AnimatedPath = Animated.createAnimatedComponent(Path);
export const AnimatedCircle = Animated.createAnimatedComponent(Circle);
