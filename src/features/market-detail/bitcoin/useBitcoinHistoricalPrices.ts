import { useEffect, useState } from 'react';

import { openBitcoinConnection } from './bitcoinConnection';
import {
  bitcoinHistoryFromMessage,
  bitcoinHistoryRequest,
  type BitcoinHistoryState,
  NO_BITCOIN_HISTORY,
} from './bitcoinFeed';

const TIME_OUT_MS = 10_000;
const LOADING = { ...NO_BITCOIN_HISTORY, loading: true };

type Time = string | null | undefined;

/** The bitcoin price over a market's life, asked for once. A failure gives no points. */
export function useBitcoinHistoricalPrices(
  enabled: boolean,
  opensAtIso: Time,
  closesAtIso: Time,
): BitcoinHistoryState {
  const [held, setHeld] = useState<{ life: string; history: BitcoinHistoryState } | null>(null);
  const wanted = enabled && Boolean(opensAtIso);
  const life = `${opensAtIso}/${closesAtIso}`;

  useEffect(() => {
    if (!wanted) return undefined;
    let close = () => {};
    const finish = (history: BitcoinHistoryState) => {
      clearTimeout(timer);
      close();
      setHeld({ life, history });
    };
    const fail = () => finish(NO_BITCOIN_HISTORY);
    const timer = setTimeout(fail, TIME_OUT_MS);

    const startMs = Date.parse(opensAtIso ?? '');
    const endMs = closesAtIso ? Date.parse(closesAtIso) : Date.now();
    if (startMs < endMs) {
      close = openBitcoinConnection({
        request: bitcoinHistoryRequest(startMs, endMs),
        onMessage: (message) => {
          const history = bitcoinHistoryFromMessage(message);
          if (history) finish(history);
        },
        onLost: fail,
      });
    } else {
      fail();
    }
    return () => {
      clearTimeout(timer);
      close();
      setHeld(null); // by the next time the price has gone on
    };
  }, [wanted, life, opensAtIso, closesAtIso]);

  if (!wanted) return NO_BITCOIN_HISTORY;
  return held?.life === life ? held.history : LOADING;
}
