import { Children, useEffect, useRef } from 'react';
import { ScrollView, View, type ViewStyle } from 'react-native';

import type { BannerScrollerProps } from './BannerScroller';

const REST_MS = 150;
const SNAPS = { scrollSnapType: 'x mandatory' } as ViewStyle;
const STOP = { scrollSnapAlign: 'start', scrollSnapStop: 'always' } as ViewStyle;

/** Browsers snap by style, and tell neither of drags nor when a row has come to rest. */
export function BannerScroller({
  gap,
  onScroll,
  onDragStart,
  onDragEnd,
  onSettle,
  ref,
  children,
}: BannerScrollerProps) {
  const dragging = useRef(false);
  const offset = useRef(0);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(rest.current), []);

  const settleAtRest = () => {
    clearTimeout(rest.current);
    rest.current = setTimeout(() => !dragging.current && onSettle(offset.current), REST_MS);
  };
  const start = () => {
    if (dragging.current) return;
    dragging.current = true;
    onDragStart();
  };
  const end = () => {
    if (!dragging.current) return;
    dragging.current = false;
    onDragEnd();
    settleAtRest(); // a finger that let go right at a banner moves the row no more
  };
  return (
    <ScrollView
      ref={ref}
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={{ gap }} // as a margin it would belong to the banner, and the row stop short of the next
      scrollEventThrottle={16}
      onScroll={({ nativeEvent: { contentOffset } }) => {
        offset.current = contentOffset.x;
        onScroll(contentOffset.x);
        settleAtRest();
      }}
      onTouchMove={start}
      onTouchEnd={end}
      onTouchCancel={end}
      style={SNAPS}
    >
      {Children.map(children, (child) => (
        <View style={STOP}>{child}</View>
      ))}
    </ScrollView>
  );
}
