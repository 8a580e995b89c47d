import {
  FlashList,
  type FlashListProps,
  type FlashListRef,
  type ListRenderItem,
  useFlashListContext,
} from '@shopify/flash-list';
import { type ComponentProps, type RefObject, useCallback, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import Animated from 'react-native-reanimated';

import { createModuleStore } from '@/core/moduleStore';
import { Box } from '@/ui/primitives';

import { KeptWhileCovered } from './KeptWhileCovered';
import { LiveInView, type RowsInView } from './LiveInView';

type ListProps<Item> = Omit<FlashListProps<Item>, 'onScroll' | 'style'> & {
  ref?: RefObject<FlashListRef<Item> | null>;
  onScroll?: ComponentProps<typeof Animated.ScrollView>['onScroll'];
};

const AnimatedFlashList = Animated.createAnimatedComponent(FlashList) as unknown as <Item>(
  props: ListProps<Item>,
) => React.JSX.Element;

export interface FeedListProps<Item> extends ListProps<Item> {
  data: readonly Item[];
  renderItem: ListRenderItem<Item>;
  keyExtractor: (item: Item) => string;
}

/** How far beyond the screen rows are drawn, so that a flick never runs into blank ones. */
const DRAW_AHEAD = 1200;
/**
 * For lists that get rows at their top, or whose rows trade places: the page stays where it is, and whoever stands at the
 * top sees them come, with all that is above them.
 */
export const KEEP_OFFSET = { disabled: true };
const IN_VIEW = { itemVisiblePercentThreshold: 1, minimumViewTime: 0 };

/** The long list of a feed page. A row is drawn again only when its item changes, or a live price while it shows. */
export const FeedList = <Item,>(props: FeedListProps<Item>) => (
  <Box flex={1} backgroundColor="surfacePage">
    <KeptWhileCovered>
      <Rows {...props} />
    </KeptWhileCovered>
  </Box>
);

function Rows<Item>({ ref, data, renderItem, keyExtractor, ...props }: FeedListProps<Item>) {
  const ownRef = useRef<FlashListRef<Item>>(null);
  const list = ref ?? ownRef;
  const [rows] = useState<RowsInView>(() => createModuleStore<ReadonlySet<string> | null>(null));
  // The list tells which places come into view, and not which items: whatever takes such a place has to be told of too.
  useEffect(() => {
    const onceDrawn = setTimeout(() => list.current?.recomputeViewableItems());
    return () => {
      clearTimeout(onceDrawn);
      rows.set(null);
    };
  }, [list, rows, data]);
  const [pairs] = useState<FlashListProps<Item>['viewabilityConfigCallbackPairs']>(() => [
    {
      viewabilityConfig: IN_VIEW,
      onViewableItemsChanged: ({ viewableItems }) => rows.set(new Set(viewableItems.map(({ key }) => key))),
    },
  ]);
  const renderRow = useCallback<ListRenderItem<Item>>(
    (info) =>
      // For a moment a list that has become shorter still asks for the rows beyond its end.
      info.item === undefined ? null : (
        <LiveInView rows={rows} rowKey={keyExtractor(info.item)}>
          {renderItem(info)}
        </LiveInView>
      ),
    [rows, renderItem, keyExtractor],
  );
  return (
    <AnimatedFlashList
      ref={list}
      data={data}
      renderItem={renderRow}
      keyExtractor={keyExtractor}
      CellRendererComponent={Cell}
      viewabilityConfigCallbackPairs={pairs}
      drawDistance={DRAW_AHEAD}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      {...props}
    />
  );
}

interface CellProps extends ComponentProps<typeof View> {
  index: number;
}

/** A row's size is told a moment late: the list may be shorter by then, and breaks off over a row that has left it. */
function Cell({ index, onLayout, ...view }: CellProps) {
  const context = useFlashListContext();
  return (
    <View
      {...view}
      onLayout={(event) => {
        const length = context?.getRef()?.props.data?.length ?? 0;
        if (index < length) onLayout?.(event);
      }}
    />
  );
}
