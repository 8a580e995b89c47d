import Animated from 'react-native-reanimated';
import { Circle, Path } from 'react-native-svg';

import type * as phone from './animatedShapes';

interface WebShape {
  elementRef: { current: SVGElement | null };
}

/**
 * Writes what has changed and no more. The drawing kit would write all attributes of a shape, and twice a frame,
 * so that a slow phone's browser reads each long path four times before it draws it once.
 */
function setNativeProps(this: WebShape, { style: _again, ...changed }: Record<string, unknown>) {
  for (const name in changed) this.elementRef.current?.setAttribute(name, String(changed[name]));
}

class LeanPath extends Path {}
class LeanCircle extends Circle {}
for (const Shape of [LeanPath, LeanCircle]) Object.assign(Shape.prototype, { setNativeProps });

export const AnimatedPath: typeof phone.AnimatedPath = Animated.createAnimatedComponent(LeanPath);
export const AnimatedCircle: typeof phone.AnimatedCircle = Animated.createAnimatedComponent(LeanCircle);
