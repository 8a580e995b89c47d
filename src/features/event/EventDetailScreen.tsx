/*
 * Draws the page of one event from a single query result. With data and no error the content gets
 * the event together with the whole query result; in every other case a state view takes its
 * place, with a skeleton while loading and a message with a retry after that. Both stand inside
 * the same provider, so a change from one to the other leaves the provider mounted.
 */
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isMissing } from '@/core/errors';
import { useSafeBack } from '@/navigation/useSafeBack';
import { MarketActivityProvider } from '@/orders/marketActivity';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import { useRs } from '@/theme/theme';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { useTellDrawn } from '@/ui/frames/firstScreen';
import { Box } from '@/ui/primitives';

import { EventContent } from './EventContent';
import { EventDetailHeroSkeleton } from './EventDetailSkeletons';
import { BACK_SIZE, BackButton } from './header/BackButton';
import { useEventDetail } from './useEventDetail';

/** One event: how it stands, and all its markets. */
export function EventDetailScreen({ eventNo }: { eventNo: string }) {
  useTellDrawn();
  const detail = useEventDetail(eventNo);
  // An error goes before data: an event that is there together with an error gives way to the
  // state view.
  const { data, error } = detail;
  return (
    <Box flex={1} backgroundColor="surfacePage">
      <CatalogRealtimeHost />
      {/* Asks along with the event: what the user has in a market takes room on its card, and moves those below. */}
      <MarketActivityProvider>
        {data && !error ? <EventContent event={data} detail={detail} /> : <EventState {...detail} />}
      </MarketActivityProvider>
    </Box>
  );
}

/**
 * Taken from the hook's own return type, so a renamed field there shows up here when types are
 * checked. The caller spreads the whole result, and the fields not named here go unused.
 */
type StateProps = Pick<ReturnType<typeof useEventDetail>, 'detailLoading' | 'error' | 'refetch'>;

/**
 * A missing event is no failure to the user: its error is passed on as null, which leaves the "not
 * found" texts, while any other error keeps its own title. The back button stands outside the
 * scroll view, so it stays in place and is there in both states.
 */
function EventState({ detailLoading, error, refetch }: StateProps) {
  const { t } = useTranslation();
  const rs = useRs();
  // The message starts below the status bar and the height of the back button, which is drawn over
  // the scroll view and would otherwise cover it.
  const { top, bottom } = useSafeAreaInsets();
  const onBack = useSafeBack();
  return (
    <>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingBottom: bottom + rs(24) }}
      >
        {detailLoading ? (
          <EventDetailHeroSkeleton />
        ) : (
          <Box style={{ paddingTop: top + rs(8 + BACK_SIZE) }}>
            <ScreenState
              error={isMissing(error) ? null : error}
              errorTitle={t('event.couldNotLoad')}
              onRetry={() => void refetch()}
              empty
              emptyTitle={t('event.notFound')}
              emptyDescription={t('event.notFoundDescription')}
            />
          </Box>
        )}
      </ScrollView>
      <BackButton onPress={onBack} />
    </>
  );
}
