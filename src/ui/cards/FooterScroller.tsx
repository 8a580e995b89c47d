import { Children, type ReactNode, useState } from 'react';
import { ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';

interface Props {
  /** The line's items from left to right. */
  children: ReactNode;
  style: StyleProp<ViewStyle>;
}

/** How far the first item that the edge would cut has to move to begin beyond it. */
export function shiftBeyondEdge(widths: readonly number[], room: number): { at: number; by: number } | null {
  let end = 0;
  for (const [at, width] of widths.entries()) {
    if (end + width > room) return at > 0 ? { at, by: Math.max(0, room - end) } : null;
    end += width;
  }
  return null;
}

/** A line that is longer than its card: it ends at a whole item, and the others are found by scrolling. */
export function FooterScroller({ children, style }: Props) {
  const items = Children.toArray(children);
  const [room, setRoom] = useState(0);
  const [widths, setWidths] = useState<Readonly<Record<number, number>>>({});
  const shift = shiftBeyondEdge(
    items.map((_, at) => widths[at] ?? 0),
    room,
  );
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      tabIndex={0} // nothing in it takes the focus, and the arrow keys scroll what has it
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
      contentContainerStyle={style}
      style={{ flex: 1 }}
    >
      {items.map((item, at) => (
        <View
          key={at}
          onLayout={({ nativeEvent: { layout } }) => setWidths((held) => ({ ...held, [at]: layout.width }))}
          style={{
            marginLeft: shift?.at === at ? shift.by : 0,
            // All but the first may have to move once they are measured.
            opacity: at === 0 || (room > 0 && at in widths) ? 1 : 0,
          }}
        >
          {item}
        </View>
      ))}
    </ScrollView>
  );
}
