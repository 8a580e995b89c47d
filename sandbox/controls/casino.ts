/*
 * Only describes flags and adds no address. Tables read early markets and the pause at every step,
 * but late and missing results when a round opens, so those two spare rounds already open.
 */
import type { Controls } from '../control';

export const controls: Controls = {
  flags: {
    casinoStream: 'false: the live channel refuses',
    casinoEarlyMarkets: 'true: the next round takes bets before it begins',
    casinoLateResults: 'true: results take a while',
    casinoNoResults: 'true: rounds end without a result',
    casinoPaused: 'true: no round follows the one that is under way',
    casinoVoidOvers: 'true: overs end without counting, and their bets are paid back',
    casinoForgetsMatches: 'true: a match that has ended is gone, with the results of its overs',
    casinoLongOvers: 'true: overs take bets until the one before has ended, without a countdown',
  },
};
