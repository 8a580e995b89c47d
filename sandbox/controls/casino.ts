import type { Controls } from '../control';

export const controls: Controls = {
  flags: {
    casinoStream: 'false: the live channel refuses',
    casinoEarlyMarkets: 'true: the next round takes bets before it begins',
    casinoLateResults: 'true: results take a while',
    casinoNoResults: 'true: rounds end without a result',
  },
};
