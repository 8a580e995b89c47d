/*
 * Gathers the data of the fantasy home and ties it to navigation. The upcoming matches, the live
 * count and the user's live matches are all derived against the same now, so that they agree on
 * which phase a match is in, and go to FantasyHomeView inside a TabScreen. Pulling down reloads
 * both lists and the banners.
 */
import { useCallback, useMemo } from 'react';

import { FANTASY_LIVE_HREF, FANTASY_MY_MATCHES_HREF, fantasyMatchHref } from '@/navigation/fantasyLinks';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs, useTheme } from '@/theme/theme';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { TabScreen } from '@/ui/frames/TabScreen';

import { liveFantasyMatches, liveJoinedFantasyMatches, upcomingFantasyMatches } from '../data/phases';
import { useFantasyBanners } from '../data/reads';
import { estimateFantasyChromeBody, FantasyHomeChrome } from './FantasyHomeChrome';
import { FantasyHomeView } from './FantasyHomeView';
import { useFantasyHomeLists } from './useFantasyHomeLists';

/**
 * Caps the row of the user's live matches; those past the tenth are left out of it.
 */
const MOST_MY_MATCHES = 10;

/** The first screen of the fantasy area. */
export function FantasyMatchesScreen() {
  const rs = useRs();
  const { colors } = useTheme();
  const { push } = useNavigationGuard();
  const { home, mine, now } = useFantasyHomeLists();
  const { banners, refetch: refetchBanners } = useFantasyBanners();

  const upcoming = useMemo(() => upcomingFantasyMatches(home.matches, now), [home.matches, now]);
  const liveCount = useMemo(() => liveFantasyMatches(home.matches, now).length, [home.matches, now]);
  // Cut after picking, so that matches not in play don't use up the ten places.
  const myLive = useMemo(
    () => liveJoinedFantasyMatches(mine.matches, now).slice(0, MOST_MY_MATCHES),
    [mine.matches, now],
  );
  // Loading counts as a refresh only when matches are already there; a first load has none, and
  // the list's own loading state can show it.
  const pull = useUserRefresh(home.loading && home.matches.length > 0, () => {
    void home.refetch();
    void mine.refetch();
    void refetchBanners();
  });
  // These callbacks stay the same while push does, which lets the memoized rows skip a redraw.
  const openMatch = useCallback((id: string) => void push(fantasyMatchHref(id)), [push]);
  const viewMine = useCallback(() => void push(FANTASY_MY_MATCHES_HREF), [push]);
  const viewLive = useCallback(() => void push(FANTASY_LIVE_HREF), [push]);
  // Loading and error are passed on only when this is true, so a failed reload leaves the rows on
  // screen.
  const isEmpty = upcoming.length === 0;

  return (
    <TabScreen
      showHeader={false}
      overlayHeader={<FantasyHomeChrome />}
      overlayHeaderEstimatedHeight={estimateFantasyChromeBody(rs)}
      statusBarFillColor={colors.surfacePage}
      statusBarFillColorScrolled={colors.surfaceCard}
      {...pull}
      renderList={(list) => (
        <FantasyHomeView
          list={list}
          myMatches={myLive}
          liveCount={liveCount}
          upcoming={upcoming}
          banners={banners}
          loading={home.loading && isEmpty}
          error={isEmpty && home.error}
          onOpenMatch={openMatch}
          onViewAllMyMatches={viewMine}
          onViewLive={viewLive}
        />
      )}
    />
  );
}
