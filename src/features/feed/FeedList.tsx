import { FlashList, type FlashListProps, type FlashListRef, type ListRenderItem } from '@shopify/flash-list';
import { type ComponentProps, type Ref, useCallback, useEffect, useState } from 'react';
import Animated from 'react-native-reanimated';

import { createModuleStore } from '@/core/moduleStore';
import { Box } from '@/ui/primitives';

import { LiveInView, type RowsInView } from './LiveInView';

type ListProps<Item> = Omit<FlashListProps<Item>, 'onScroll' | 'style'> & {
  ref?: Ref<FlashListRef<Item>>;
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
const IN_VIEW = { itemVisiblePercentThreshold: 1, minimumViewTime: 0 };

/** The long list of a feed page. A row is drawn again only when its item changes, or a live price while it shows. */
export function FeedList<Item>({ data, renderItem, keyExtractor, ...props }: FeedListProps<Item>) {
  const [rows] = useState<RowsInView>(() => createModuleStore<ReadonlySet<string> | null>(null));
  // The list tells of places and not of items: in a new list others stand there.
  useEffect(() => () => rows.set(null), [rows, data]);
  const [pairs] = useState<FlashListProps<Item>['viewabilityConfigCallbackPairs']>(() => [
    {
      viewabilityConfig: IN_VIEW,
      onViewableItemsChanged: ({ viewableItems }) => rows.set(new Set(viewableItems.map(({ key }) => key))),
    },
  ]);
  const renderRow = useCallback<ListRenderItem<Item>>(
    (info) => (
      <LiveInView rows={rows} rowKey={keyExtractor(info.item)}>
        {renderItem(info)}
      </LiveInView>
    ),
    [rows, renderItem, keyExtractor],
  );
  return (
    <Box flex={1} backgroundColor="surfacePage">
      <AnimatedFlashList
        data={data}
        renderItem={renderRow}
        keyExtractor={keyExtractor}
        viewabilityConfigCallbackPairs={pairs}
        drawDistance={DRAW_AHEAD}
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        {...props}
      />
    </Box>
  );
}
