/*
 * Frames a tab with a heading, the caller's content and, if given, a long list. Without a list
 * everything lies in a plain scroll view; with one, heading and content become the list's header,
 * so the page scrolls as a whole. Both ways share the same insets.
 */
import type { ReactNode } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { FeedList, type FeedListProps } from '@/features/feed/FeedList';
import { useRs } from '@/theme/theme';
import { BOTTOM_NAV_HEIGHT } from '@/ui/controls/BottomNav';
import { useTellDrawn } from '@/ui/frames/firstScreen';
import { Box, LETTER_ROOM, StatusBarChrome, Text } from '@/ui/primitives';

interface Props<Row> {
  title: string;
  subtitle?: string;
  refreshControl?: ScrollViewProps['refreshControl'];
  children: ReactNode;
  /** Below the rest: rows so many that only those in sight are drawn. */
  list?: Pick<FeedListProps<Row>, 'data' | 'renderItem' | 'keyExtractor' | 'ListFooterComponent'>;
}

/** The plain frame of the area's own tabs. */
export function FantasyTabScreen<Row>({ title, subtitle, refreshControl, children, list }: Props<Row>) {
  useTellDrawn();
  const rs = useRs();
  const { top, bottom } = useSafeAreaInsets();
  // The space below is needed only ahead of a list's first row; without a list the value is
  // undefined.
  const content = (
    <Box gap="space3" paddingHorizontal="pageGutter" paddingBottom={list && 'space3'}>
      <Text variant="h1" role="heading" {...LETTER_ROOM}>
        {title}
      </Text>
      {subtitle && (
        <Text variant="body" color="textSecondary">
          {subtitle}
        </Text>
      )}
      {children}
    </Box>
  );
  // The bottom padding matches the height of the bar that lies over the screen, plus a margin;
  // without it the last row would end up behind the bar. An inset of 34 and a scaled margin of 16
  // give `BOTTOM_NAV_HEIGHT` + 50.
  const frame = {
    refreshControl,
    contentContainerStyle: {
      paddingTop: top + rs(16),
      paddingBottom: bottom + BOTTOM_NAV_HEIGHT + rs(16),
    },
  };
  // The list isn't put inside the scroll view, as that would stop it from drawing only the rows in
  // sight.
  return (
    <Box flex={1} backgroundColor="surfacePage">
      <StatusBarChrome backgroundColor="surfacePage" />
      {list ? (
        <FeedList {...frame} {...list} ListHeaderComponent={content} />
      ) : (
        <ScrollView {...frame} showsVerticalScrollIndicator={false}>
          {content}
        </ScrollView>
      )}
    </Box>
  );
}
