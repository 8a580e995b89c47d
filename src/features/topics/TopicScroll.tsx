/** What the contents of all topic screens have in common. */
import type { TFunction } from 'i18next';
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRs, useTheme } from '@/theme/theme';
import { RefreshControl } from '@/ui/feedback/RefreshControl';

import type { TopicFeedContext } from './topicFeed';

export interface TopicContentProps {
  ctx: TopicFeedContext;
  /** Missing for a topic that nobody knows. */
  title?: string;
  /** It may still turn out to be known. */
  awaitsTitle: boolean;
}

/** The spinner goes at once: what is new shows by itself. */
export function TopicScroll({ onRefresh, children }: { onRefresh: () => void; children: ReactNode }) {
  const { layout } = useTheme();
  const rs = useRs();
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      refreshControl={<RefreshControl refreshing={false} onRefresh={onRefresh} />}
      contentContainerStyle={{ gap: layout.exploreSectionGap, paddingBottom: bottom + rs(24) }}
    >
      {children}
    </ScrollView>
  );
}

export const emptyTexts = (t: TFunction, title: string | undefined) =>
  title
    ? {
        emptyTitle: t('explore.categoryEmptyTitle', { category: title }),
        emptyDescription: t('explore.categoryEmptyBody'),
      }
    : { emptyTitle: t('topic.topicNotFound'), emptyDescription: t('topic.topicNotFoundDescription') };
