import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

export interface IndexedPage {
  id: string;
  /** How far the page is scrolled. */
  scrollY: SharedValue<number>;
  render: (isActive: boolean) => ReactNode;
}

interface Props {
  pages: readonly IndexedPage[];
  activeIndex: number;
}

/** Pages on top of each other. One is made when it is first shown, and then stays. */
export function HomeIndexedPageStack({ pages, activeIndex }: Props) {
  const activeId = pages[activeIndex]?.id ?? '';
  const [visited, setVisited] = useState<ReadonlySet<string>>(() => new Set([activeId]));
  if (!visited.has(activeId)) setVisited(new Set([...visited, activeId]));

  // The new page begins its work a frame later, so that the chip answers the press at once.
  const [shownId, setShownId] = useState(activeId);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setShownId(activeId));
    return () => cancelAnimationFrame(frame);
  }, [activeId]);

  return (
    <View style={styles.stack}>
      {pages
        .filter(({ id }) => visited.has(id))
        .map(({ id, render }) => {
          const onTop = id === activeId;
          return (
            <View
              key={id}
              testID={`page-${id}`}
              aria-hidden={!onTop}
              importantForAccessibility={onTop ? 'auto' : 'no-hide-descendants'}
              style={[StyleSheet.absoluteFill, onTop ? styles.top : styles.below]}
            >
              {render(onTop && id === shownId)}
            </View>
          );
        })}
    </View>
  );
}

const styles = StyleSheet.create({
  stack: { flex: 1 },
  top: { zIndex: 1 },
  below: { zIndex: 0, pointerEvents: 'none' },
});
