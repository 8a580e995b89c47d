import { router } from 'expo-router';
import { useMemo } from 'react';

import { isMockMarket } from '@/core/mockMarketIds';
import { showAppAlert } from '@/core/show';
import { type AppThunk, liveStore, useAppDispatch } from '@/core/store';
import { selectIsAuthenticated } from '@/core/store/auth';
import { coerceLocale, type Locale } from '@/core/store/preferences';
import { type TradeIntent, uiActions } from '@/core/store/ui';
import { i18n } from '@/i18n';
import { mergeMarketEntity, snapshotLiveFields } from '@/market/liveMerge';
import { type NoTradeReason, whyNoTrade } from '@/market/marketStatus';
import type { DisplayMarket, RetailBook, TradeSide } from '@/market/types';

import { SIGN_IN_HREF } from './links';

/** The catalogues do not hold these two texts; only this alert shows them. */
const CLOSED: Record<Locale, [title: string, body: string]> = {
  en: ['Market closed', 'This market is closed. You can no longer place orders on Yes or No.'],
  hi: ['मार्केट बंद है', 'यह मार्केट बंद है। अब हाँ या नहीं पर ऑर्डर नहीं दिया जा सकता।'],
  gu: ['માર્કેટ બંધ છે', 'આ માર્કેટ બંધ છે. હવે હા કે ના પર ઑર્ડર મૂકી શકાશે નહીં.'],
};

function wordsFor(reason: NoTradeReason | null): [title: string, body: string] | null {
  if (reason === 'settled') {
    return [i18n.t('market.settledTradeTitle'), i18n.t('market.settledTradeBody')];
  }
  if (reason === 'closed') {
    const [title, body] = CLOSED[coerceLocale(i18n.language)];
    return [
      i18n.t('market.closedTradeTitle', { defaultValue: title }),
      i18n.t('market.closedTradeBody', { defaultValue: body }),
    ];
  }
  if (reason === 'suspended') {
    return [i18n.t('market.suspendedTradeTitle'), i18n.t('market.suspendedTradeBody')];
  }
  return null;
}

/** Tells the user why the market can't be traded. False where it can, or where the sheet will say that it isn't open. */
export function refuseTrade(reason: NoTradeReason | null): boolean {
  const words = wordsFor(reason);
  if (words) showAppAlert(...words, [{ text: i18n.t('trading.close') }]);
  return words !== null;
}

/** As its card shows it: one that was suspended when it was fetched may be open again. */
function withLiveState(market: DisplayMarket): DisplayMarket {
  const { catalogMarks, marketSnapshots } = liveStore.getState().realtime;
  const snapshot = snapshotLiveFields(marketSnapshots[market.id]);
  return mergeMarketEntity(market, { tick: catalogMarks[market.id], snapshot });
}

/** What every button that takes an account says to somebody signed out. */
export function askToSignIn(): void {
  showAppAlert(i18n.t('trading.signInToTradeTitle'), i18n.t('trading.signInToTradeBody'), [
    { text: i18n.t('common.cancel'), style: 'cancel' },
    { text: i18n.t('common.signIn'), onPress: () => router.push(SIGN_IN_HREF) },
  ]);
}

function openTrade(
  market: DisplayMarket,
  side: TradeSide,
  retailBookSeed?: RetailBook | null,
  initialLimitPrice?: number | null,
  initialQty?: number | null,
  intent?: TradeIntent,
): AppThunk {
  return (dispatch, getState) => {
    if (refuseTrade(whyNoTrade(withLiveState(market)))) return;
    if (isMockMarket(market) || selectIsAuthenticated(getState())) {
      dispatch(uiActions.requestTrade(market, side, retailBookSeed, initialLimitPrice, initialQty, intent));
      return;
    }
    askToSignIn();
  };
}

/** The way to the one trade sheet: from any screen, with whatever of the order is already known. */
export function useTradeSheet() {
  const dispatch = useAppDispatch();
  return useMemo(
    () => ({ openTrade: (...order: Parameters<typeof openTrade>) => dispatch(openTrade(...order)) }),
    [dispatch],
  );
}
