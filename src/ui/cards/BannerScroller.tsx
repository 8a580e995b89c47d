import type { ReactNode, Ref } from 'react';
import { ScrollView } from 'react-native';

export interface BannerScrollerProps {
  /** From the start of one banner to the next; 0 until it is known. */
  step: number;
  gap: number;
  onScroll: (x: number) => void;
  onDragStart: () => void;
  onDragEnd: () => void;
  /** After a swipe, when the row has come to rest. */
  onSettle: (x: number) => void;
  ref?: Ref<ScrollView>;
  children: ReactNode;
}

/** A row that stops at one banner after another. */
export const BannerScroller = ({
  step,
  gap,
  onScroll,
  onDragStart,
  onDragEnd,
  onSettle,
  ref,
  children,
}: BannerScrollerProps) => (
  <ScrollView
    ref={ref}
    horizontal
    showsHorizontalScrollIndicator={false}
    contentContainerStyle={{ gap }}
    scrollEventThrottle={16}
    snapToInterval={step > 0 ? step : undefined}
    snapToAlignment="start"
    decelerationRate="fast"
    disableIntervalMomentum
    onScroll={(event) => onScroll(event.nativeEvent.contentOffset.x)}
    onScrollBeginDrag={onDragStart}
    onScrollEndDrag={onDragEnd}
    onMomentumScrollEnd={(event) => onSettle(event.nativeEvent.contentOffset.x)}
  >
    {children}
  </ScrollView>
);
