import type { MarketFilter } from '@/api/filters';
import { BookmarksFeedPage } from '@/features/topics/BookmarksFeedPage';
import { type CategoryChip, isNavigationCategoryChip } from '@/features/topics/categoryChips';
import { BOOKMARKS_CHIP_ID } from '@/features/topics/filterChips';
import { MarketFilterFeedPage } from '@/features/topics/MarketFilterFeedPage';
import type { ExplorePageProps } from '@/features/topics/topicFeed';

import { TopicFeedPage } from './TopicFeedPage';

export interface ExploreChipPageProps extends ExplorePageProps {
  chip: CategoryChip;
  /** The saved filter that the chip stands for. */
  filter: MarketFilter | undefined;
  onFilterDeleted: () => void;
}

/** Any page of the explore tab but the first. No start needs its code, which comes after it. */
export function OtherExplorePage({ chip, filter, onFilterDeleted, ...page }: ExploreChipPageProps) {
  if (chip.id === BOOKMARKS_CHIP_ID) return <BookmarksFeedPage {...page} />;
  if (filter) return <MarketFilterFeedPage filter={filter} onDeleted={onFilterDeleted} {...page} />;
  if (isNavigationCategoryChip(chip)) return null;
  return (
    <TopicFeedPage
      slug={chip.tagSlug || chip.filterKey}
      eventType={chip.eventType}
      label={chip.label}
      {...page}
    />
  );
}
