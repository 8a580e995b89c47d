/*
 * Shows the events of one channel under the channel's name. The id feeds two separate reads, one
 * for the channel and one for its events, and a pull to refresh asks for both again. The title
 * stays empty until the channel has arrived. The frame's own scrolling is off, because
 * ChannelEvents gets the refresh control and the padding.
 */
import { MarketActivityProvider } from '@/orders/marketActivity';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import { useRs } from '@/theme/theme';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';

import { useRefreshing } from '../useRefreshing';
import { ChannelEvents, useChannelEvents } from './ChannelEvents';
import { useYoutubeChannel } from './youtubeChannels';

/** One channel and what people ask about it. Its name comes from our servers and never from the address. */
export function YouTubeChannelScreen({ channelId }: { channelId: string }) {
  const { channel, refetch } = useYoutubeChannel(channelId);
  const rs = useRs();
  const list = useChannelEvents(channelId);
  // Both requests start together, and the joint promise is fulfilled only once both are.
  const { refreshing, refresh } = useRefreshing(() => Promise.all([refetch(), list.refetch()]));
  return (
    <>
      <CatalogRealtimeHost />
      <MarketActivityProvider>
        <StackSubScreen title={channel?.name ?? ''} scroll={false}>
          <ChannelEvents
            list={list}
            refreshing={refreshing}
            refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}
            contentContainerStyle={{ paddingBottom: rs(24) }}
          />
        </StackSubScreen>
      </MarketActivityProvider>
    </>
  );
}
