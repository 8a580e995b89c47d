import type { ListRenderItem } from '@shopify/flash-list';
import { type ReactNode, useCallback } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { FeedList, KEEP_OFFSET } from '@/features/feed/FeedList';
import { useLoadMore } from '@/features/feed/useLoadMore';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { Spinner } from '@/ui/feedback/Spinner';
import type { TabListProps } from '@/ui/frames/TabScreen';
import { Box, Text } from '@/ui/primitives';

interface Props<Item> {
  /** From the screen's frame. */
  list: TabListProps;
  header: ReactNode;
  rows: readonly Item[];
  keyOf: (item: Item) => string;
  renderRow: (item: Item) => React.JSX.Element;
  /** Stands in place of the rows while there are none. */
  empty: React.JSX.Element;
  fetching: boolean;
  error: unknown;
  hasMore: boolean;
  loadMore: () => void;
}

/** Orders or closed positions, however many, below what stands above them. */
export function PortfolioHoldingsList<Item>({
  list,
  header,
  rows,
  keyOf,
  renderRow,
  empty,
  fetching,
  error,
  hasMore,
  loadMore,
}: Props<Item>) {
  // A covered list stands still, and a wheel in it would turn on behind the other screen.
  const inFront = useOptionalIsFocused();
  const more = useLoadMore({ hasNextPage: hasMore, isFetching: fetching, error, loadMore }, rows.length);
  const renderItem = useCallback<ListRenderItem<Item>>(
    ({ item }) => <Box marginHorizontal="pageGutter">{renderRow(item)}</Box>,
    [renderRow],
  );
  return (
    <FeedList
      {...list}
      data={rows}
      renderItem={renderItem}
      keyExtractor={keyOf}
      ListHeaderComponent={<>{header}</>}
      ListEmptyComponent={inFront ? empty : undefined}
      ListFooterComponent={
        rows.length > 0 ? (
          <MoreRows hasMore={hasMore} loading={more.loading && inFront} onPress={more.onPress} />
        ) : undefined
      }
      maintainVisibleContentPosition={KEEP_OFFSET}
    />
  );
}

interface MoreProps extends ReturnType<typeof useLoadMore> {
  hasMore: boolean;
}

/** Its spinner is for the next rows alone: those that are there are asked for again all the time. */
function MoreRows({ hasMore, loading, onPress }: MoreProps) {
  const { t } = useTranslation();
  return (
    <Box alignItems="center" justifyContent="center" minHeight={44}>
      {loading ? (
        <Spinner />
      ) : (
        hasMore && (
          <Pressable role="button" onPress={onPress} style={BUTTON}>
            <Text variant="ctaLabel" color="textSecondary">
              {t('portfolio.loadMore')}
            </Text>
          </Pressable>
        )
      )}
    </Box>
  );
}

const BUTTON = { paddingVertical: 12, paddingHorizontal: 24 };
