import { useEffect, useState } from 'react';

import { useInFront } from '@/navigation/useInFront';

import { openBitcoinConnection } from './bitcoinConnection';
import {
  bitcoinHistoryFromMessage,
  bitcoinHistoryRequest,
  type BitcoinHistoryState,
  NO_BITCOIN_HISTORY,
} from './bitcoinFeed';

const TIME_OUT_MS = 10_000;
const ASK_AGAIN_MS = 60_000;
const ASK_SOON_MS = 10_000;
const LOADING = { ...NO_BITCOIN_HISTORY, loading: true };

type Time = string | null | undefined;

/** The bitcoin price over a market's life, as of a minute ago at most. While it can't be had, the last line stays. */
export function useBitcoinHistoricalPrices(
  enabled: boolean,
  opensAtIso: Time,
  closesAtIso: Time,
): BitcoinHistoryState {
  const [held, setHeld] = useState<{ life: string; history: BitcoinHistoryState } | null>(null);
  const isInFront = useInFront();
  const wanted = enabled && Boolean(opensAtIso);
  const life = `${opensAtIso}/${closesAtIso}`;

  useEffect(() => {
    if (!wanted || !isInFront) return undefined;
    let close = () => {};
    let timer: ReturnType<typeof setTimeout>;
    const finish = (history: BitcoinHistoryState) => {
      clearTimeout(timer);
      close();
      // Two points make a line: a question that has just begun has none yet.
      timer = setTimeout(ask, history.points.length > 1 ? ASK_AGAIN_MS : ASK_SOON_MS);
      setHeld((last) => (last?.life === life && history.points.length === 0 ? last : { life, history }));
    };
    const fail = () => finish(NO_BITCOIN_HISTORY);

    function ask() {
      timer = setTimeout(fail, TIME_OUT_MS);
      const startMs = Date.parse(opensAtIso ?? '');
      const endMs = closesAtIso ? Date.parse(closesAtIso) : Date.now();
      if (!(startMs < endMs)) return fail(); // or one of them is no time
      close = openBitcoinConnection({
        request: bitcoinHistoryRequest(startMs, endMs),
        onMessage: (message) => {
          const history = bitcoinHistoryFromMessage(message);
          if (history) finish(history);
        },
        onLost: fail,
      });
    }
    ask();
    return () => {
      clearTimeout(timer);
      close();
    };
  }, [wanted, isInFront, life, opensAtIso, closesAtIso]);

  if (!wanted) return NO_BITCOIN_HISTORY;
  return held?.life === life ? held.history : LOADING;
}
