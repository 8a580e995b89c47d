import {
  type Href,
  type ImperativeRouter,
  useFocusEffect,
  useNavigationContainerRef,
  useRouter,
} from 'expo-router';
import { useCallback, useEffect, useMemo, useState } from 'react';

import { prefetchMarketDetailRest } from '@/api/marketDetailData';
import { isMarketTradingInactive } from '@/market/marketStatus';
import type { DisplayMarket } from '@/market/types';

import { eventHref, marketDetailHref, marketOrGameHref, youtubeChannelHref } from './links';
import { activeStackState, type RouteTest, stepsBackTo } from './navigationState';

export const NAVIGATION_GUARD_LOCK_MS = 1500;

type OpenedMarket = Pick<DisplayMarket, 'id' | 'casinoGame' | 'title' | 'category' | 'status' | 'apiStatus'>;

/** Opens a market, or the table of the game that it belongs to, with its data already on the way. */
export function openMarketDetail(router: Pick<ImperativeRouter, 'push'>, market: OpenedMarket): void {
  prefetchMarketDetailRest(market.id);
  const game = market.casinoGame ? { game: market.casinoGame } : undefined;
  // A game's table knows nothing of its past rounds.
  const address = isMarketTradingInactive(market)
    ? marketDetailHref(market.id)
    : marketOrGameHref(market.id, game, market.title, market.category);
  router.push(address);
}

function createGuard() {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const unlock = () => {
    clearTimeout(timer);
    timer = undefined;
  };
  const run = (action: () => void): boolean => {
    if (timer !== undefined) return false;
    timer = setTimeout(unlock, NAVIGATION_GUARD_LOCK_MS);
    action();
    return true;
  };
  return { run, unlock };
}

/**
 * Lets one navigation of a component through, so that a second tap while the next screen slides in doesn't open it
 * twice. Whoever comes back finds the guard open. Each member tells whether it did anything.
 */
export function useNavigationGuard() {
  const router = useRouter();
  const container = useNavigationContainerRef();
  const [{ run, unlock }] = useState(createGuard);
  useFocusEffect(useCallback(() => unlock(), [unlock]));
  useEffect(() => unlock, [unlock]);

  return useMemo(() => {
    const push = (href: Href) => run(() => router.push(href));
    return {
      run,
      push,
      openEvent: (eventNo: string) => push(eventHref(eventNo)),
      openYoutubeChannel: (channelId: string) => push(youtubeChannelHref(channelId)),
      openMarket: (market: OpenedMarket) => run(() => openMarketDetail(router, market)),
      /** Goes back to the screen when it lies below this one, with all that the user had done there. */
      returnOrPush: (href: Href, isWanted: RouteTest, { replaceWhenMissing = false } = {}) =>
        run(() => {
          const state = container.isReady() ? container.getRootState() : null;
          const steps = stepsBackTo(activeStackState(state), isWanted);
          if (steps > 0) router.dismiss(steps);
          else if (replaceWhenMissing) router.replace(href);
          else router.push(href);
        }),
    };
  }, [router, container, run]);
}
