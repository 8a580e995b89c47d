import { useCallback, useState } from 'react';

import { isAppActive, subscribeToAppActive } from '@/realtime/appActive';
import { useScreenFocusEffect } from '@/realtime/useScreenFocusEffect';

import { openBitcoinConnection } from './bitcoinConnection';
import {
  BITCOIN_TICKER_REQUEST,
  type BitcoinTicker,
  bitcoinTickerFromMessage,
  measureBitcoinPrice,
} from './bitcoinFeed';

/** All null until the first price has come. */
export type BitcoinSpotState = { [Field in 'price' | 'delta' | 'changePct']: number | null };

const UNKNOWN: BitcoinSpotState = { price: null, delta: null, changePct: null };

const RETRY_MS = 3000;
/** The price comes several times a second, so a line that is silent for so long is dead. */
const SILENCE_MS = 15_000;

/** Calls `onMessage` for all that the exchange tells, over as many lines as it takes. */
function watchBitcoinTicker(onMessage: (message: unknown) => void): () => void {
  let close = () => {};
  let timer: ReturnType<typeof setTimeout> | undefined;
  const connectIn = (delayMs: number) => {
    clearTimeout(timer);
    timer = setTimeout(connect, delayMs);
  };
  function connect() {
    close();
    connectIn(SILENCE_MS);
    close = openBitcoinConnection({
      request: BITCOIN_TICKER_REQUEST,
      onMessage: (message) => {
        connectIn(SILENCE_MS);
        onMessage(message);
      },
      onLost: () => connectIn(RETRY_MS),
    });
  }
  connect();
  return () => {
    clearTimeout(timer);
    close();
  };
}

/**
 * The present bitcoin price and how far it stands from the reference price or, without one, from the first price that
 * came. The last one stays on screen while the line is down.
 */
export function useBitcoinRealtimePrice(enabled = true, referencePrice?: number): BitcoinSpotState {
  const [ticker, setTicker] = useState<BitcoinTicker | null>(null);

  useScreenFocusEffect(
    useCallback(() => {
      if (!enabled) {
        setTicker(null);
        return undefined;
      }
      let sessionOpen: number | undefined;
      const read = (message: unknown) => {
        const next = bitcoinTickerFromMessage(message, sessionOpen);
        if (!next) return;
        sessionOpen = next.sessionOpen;
        setTicker(next);
      };
      let stop = () => {};
      const onAppActive = (active: boolean) => {
        stop();
        stop = active ? watchBitcoinTicker(read) : () => {};
      };
      onAppActive(isAppActive());
      const stopWatchingApp = subscribeToAppActive(onAppActive);
      return () => {
        stopWatchingApp();
        stop();
      };
    }, [enabled]),
  );

  if (!ticker) return UNKNOWN;
  return referencePrice === undefined ? ticker : measureBitcoinPrice(ticker.price, referencePrice);
}
