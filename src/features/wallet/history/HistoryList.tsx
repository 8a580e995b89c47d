/*
 * Draws a paged list of money rows so that it looks like one card, though the list renders its
 * rows one by one. The card is cut into pieces: a top edge under the header, rows and dividers
 * with side borders, and a bottom edge in the footer. Loading, error and empty states take the
 * place of the rows while there are none, and further pages are handled by useLoadMore and
 * MoreRows.
 */
import type { ListRenderItem } from '@shopify/flash-list';
import { type ReactNode, useCallback } from 'react';

import { FeedList, KEEP_OFFSET } from '@/features/feed/FeedList';
import { MoreRows } from '@/features/feed/MoreRows';
import { useLoadMore } from '@/features/feed/useLoadMore';
import { useTheme } from '@/theme/theme';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { Spinner } from '@/ui/feedback/Spinner';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { Box, Text } from '@/ui/primitives';

interface Props<Item> {
  /** Above the card that holds the rows. */
  header: ReactNode;
  rows: readonly Item[];
  keyOf: (item: Item) => string;
  /**
   * Best kept the same between renders, as renderItem is rebuilt with it.
   */
  renderRow: (item: Item) => React.JSX.Element;
  emptyText: string;
  /** In place of a spinner before the first answer. */
  skeleton?: React.JSX.Element;
  isFetching: boolean;
  error: unknown;
  hasNextPage: boolean;
  loadMore: () => void;
  /** Asks again for all that the screen shows. */
  onRefresh: () => void;
}

/** Money that moved, however much of it, in one card. */
export function HistoryList<Item>({
  header,
  rows,
  keyOf,
  renderRow,
  emptyText,
  skeleton = <Waiting />,
  isFetching,
  error,
  hasNextPage,
  loadMore,
  onRefresh,
}: Props<Item>) {
  const { spacing } = useTheme();
  const pull = useUserRefresh(isFetching, onRefresh);
  const more = useLoadMore({ hasNextPage, isFetching, error, loadMore }, rows.length);
  const renderItem = useCallback<ListRenderItem<Item>>(
    ({ item }) => <CardPart>{renderRow(item)}</CardPart>,
    [renderRow],
  );
  // Fetching a further page shows in MoreRows, so it does not count as waiting for the list.
  const isWaiting = isFetching && !more.loading;
  // With no rows, the empty component already shows the wait or the error, so the footer leaves
  // MoreRows out then. No rows without either, but with a next page, still gets MoreRows, so the
  // list can read on.
  return (
    <FeedList
      data={rows}
      renderItem={renderItem}
      keyExtractor={keyOf}
      refreshControl={<RefreshControl {...pull} />}
      contentContainerStyle={{ paddingTop: spacing.space2, paddingBottom: spacing.space6 }}
      ItemSeparatorComponent={Divider}
      maintainVisibleContentPosition={KEEP_OFFSET}
      ListHeaderComponent={
        <>
          {header}
          <CardEdge at="top" />
        </>
      }
      ListEmptyComponent={
        <CardPart>
          <ScreenState
            loading={isWaiting}
            loadingComponent={skeleton}
            error={error}
            onRetry={onRefresh}
            empty
            emptyComponent={<EmptyText>{emptyText}</EmptyText>}
          />
        </CardPart>
      }
      ListFooterComponent={
        <>
          {hasNextPage && !(rows.length === 0 && (isWaiting || Boolean(error))) && (
            <>
              <Divider />
              <CardPart>
                <MoreRows {...more} />
              </CardPart>
            </>
          )}
          <CardEdge at="bottom" />
        </>
      }
    />
  );
}

/**
 * Side borders only: a top or bottom border would draw a line between rows.
 */
const CardPart = ({ children }: { children: ReactNode }) => (
  <Box
    marginHorizontal="pageGutter"
    paddingHorizontal="space3"
    borderLeftWidth={1}
    borderRightWidth={1}
    borderColor="borderDefault"
    backgroundColor="surfaceCard"
  >
    {children}
  </Box>
);

/**
 * Sits in a CardPart so that the side borders run on without a break.
 */
const Divider = () => (
  <CardPart>
    <Box height={1} backgroundColor="surfaceDivider" />
  </CardPart>
);

const EDGES = {
  top: { borderTopWidth: 1, borderTopLeftRadius: 'md', borderTopRightRadius: 'md' },
  bottom: { borderBottomWidth: 1, borderBottomLeftRadius: 'md', borderBottomRightRadius: 'md' },
} as const;

/**
 * Margin, borders and background have to match CardPart, or the edge would stand apart from the
 * rows.
 */
const CardEdge = ({ at }: { at: keyof typeof EDGES }) => (
  <Box
    height={10}
    marginHorizontal="pageGutter"
    borderLeftWidth={1}
    borderRightWidth={1}
    borderColor="borderDefault"
    backgroundColor="surfaceCard"
    {...EDGES[at]}
  />
);

const Waiting = () => (
  <Box alignItems="center" paddingVertical="space6">
    <Spinner />
  </Box>
);

const EmptyText = ({ children }: { children: string }) => (
  <Box paddingVertical="space6" paddingHorizontal="space4">
    <Text variant="body" color="textSecondary" textAlign="center">
      {children}
    </Text>
  </Box>
);
