/*
 * Puts together the bitcoin topic: the filter controls, and below them the grouped markets or a
 * loading, error or empty state. The hook owns the selection and the data, and its markets pass
 * through useOpenMarkets and the grouping before they are drawn. The controls stand outside
 * ScreenState, so a filter that shows nothing can still be changed.
 */
import { useTranslation } from 'react-i18next';

import { useOpenMarkets } from '@/features/feed/liveEnded';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { Box } from '@/ui/primitives';

import { topicFailure } from '../topicFeed';
import { emptyTexts, type TopicContentProps, TopicScroll } from '../TopicScroll';
import { BitcoinFilterControls } from './BitcoinFilterControls';
import { groupBitcoinMarkets } from './bitcoinFilters';
import { BitcoinMarketGroups, GROUP_GAP } from './BitcoinMarketGroups';
import { useBitcoinTopicMarkets } from './useBitcoinTopicMarkets';

/** The first bitcoin markets of a time frame, or of all. */
export function BitcoinTopic({ ctx, title, awaitsTitle }: TopicContentProps) {
  const { t } = useTranslation();
  const data = useBitcoinTopicMarkets(true);
  const markets = useOpenMarkets(data.markets);
  // Judged by the list that is really drawn. While it has markets, a reload shows no loading state
  // in their place.
  const nothing = markets.length === 0;
  const groups = groupBitcoinMarkets(
    markets,
    data.metadataTypeByEventNo,
    data.selectedFilter,
    t('explore.categoryMarkets'),
  );
  // The two requests run side by side, and neither is waited for here.
  const refresh = () => {
    void data.refetch();
    void ctx.refetchTopics();
  };
  return (
    <TopicScroll onRefresh={refresh}>
      <Box style={{ gap: GROUP_GAP }}>
        <BitcoinFilterControls
          selectedFilter={data.selectedFilter}
          metadataTypes={data.metadataTypes}
          marketCounts={data.marketCounts}
          onSelectFilter={data.setSelectedFilter}
        />
        <ScreenState
          loading={nothing && (data.loading || awaitsTitle)}
          {...topicFailure(data, ctx, !nothing)}
          errorTitle={t('explore.categoryLoadError')}
          empty={nothing}
          {...emptyTexts(t, title)}
        >
          <BitcoinMarketGroups groups={groups} />
        </ScreenState>
      </Box>
    </TopicScroll>
  );
}
