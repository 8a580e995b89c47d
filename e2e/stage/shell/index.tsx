/*
 * Fills a `TabScreen` with sticky category tabs, a wrapping row of glyphs and forty numbered rows,
 * enough to scroll. The active tab's id is the only state: it marks the tab, serves as the
 * content's reset key and is printed in each row, so a switch of tabs shows in the text.
 */
import { useState } from 'react';

import { HomeCategoryGlyph } from '@/ui/badges/HomeCategoryGlyph';
import { CategoryTabBar, type CategoryTab } from '@/ui/frames/CategoryTabBar';
import { TabScreen } from '@/ui/frames/TabScreen';
import { Box, Text } from '@/ui/primitives';

/**
 * The ids need not equal the filter keys, one label is in Devanagari and one tab brings an emoji.
 */
const TABS: CategoryTab[] = [
  { id: 'all', label: 'All', filterKey: 'all' },
  { id: 'cricket', label: 'Cricket', filterKey: 'cricket' },
  { id: 'f', label: 'फुटबॉल', filterKey: 'football', eventType: 'football' },
  { id: 'tennis', label: 'Tennis', filterKey: 'tennis' },
  { id: 'btc', label: 'Bitcoin', filterKey: 'btc' },
  { id: 'yt', label: 'YouTube', filterKey: 'yt' },
  { id: 'weather', label: 'Weather', filterKey: 'weather' },
  { id: 'p', label: 'Politics', filterKey: 'politics', emoji: '🗳️' },
  { id: 'x', label: 'Movies', filterKey: 'movies' },
];

/** A tab screen with categories that stick below its header. */
export default function TabScreenPage() {
  // Holds a tab's `id`, not its `filterKey`: after a press on the football tab the rows read "f 0"
  // to "f 39".
  const [active, setActive] = useState('all');
  return (
    <TabScreen
      contentResetKey={active}
      stickyHeaderFooter={
        <CategoryTabBar tabs={TABS} activeId={active} onTabPress={({ id }) => setActive(id)} />
      }
    >
      <Box padding="pageGutter" gap="space3">
        <Box flexDirection="row" flexWrap="wrap" gap="space3">
          {['all', 'cricket', 'football', 'tennis', 'bitcoin', 'youtube', 'weather', 'politics'].map(
            (name) => (
              <HomeCategoryGlyph key={name} name={name} size={72} color="#1652F0" />
            ),
          )}
        </Box>
        {Array.from({ length: 40 }, (_, row) => (
          <Box key={row} padding="space4" borderRadius="lg" backgroundColor="surfaceCard">
            <Text>{`${active} ${row}`}</Text>
          </Box>
        ))}
      </Box>
    </TabScreen>
  );
}
