import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import type { TradeSide } from '@/market/types';

import { useAppSelector } from './hooks';

/** All that the user bought on one side of one question in one round. */
export interface CasinoBet {
  side: TradeSide;
  shares: number;
  /** Rupees paid. */
  cost: number;
  /** Rupees that come back if the side wins. */
  payout: number;
}

export interface CasinoBetFill extends CasinoBet {
  roundNo: string;
  slug: string;
}

interface CasinoBetsState {
  bets: Record<string, CasinoBet>;
  currentRound: string | null;
  previousRound: string | null;
}

const initialState: CasinoBetsState = { bets: {}, currentRound: null, previousRound: null };

/** Round numbers are digits, so the round is what stands before the first colon. */
export const betKey = (roundNo: string, slug: string, side: TradeSide) => `${roundNo}:${slug}:${side}`;

const roundOfKey = (key: string) => key.slice(0, key.indexOf(':'));

const slice = createSlice({
  name: 'casinoBets',
  initialState,
  reducers: {
    recordBet: (state, { payload }: PayloadAction<CasinoBetFill>) => {
      const { roundNo, slug, side, shares, cost, payout } = payload;
      const key = betKey(roundNo, slug, side);
      const held = state.bets[key] ?? { shares: 0, cost: 0, payout: 0 };
      state.bets[key] = {
        side,
        shares: held.shares + shares,
        cost: Math.round((held.cost + cost) * 100) / 100,
        payout: held.payout + payout,
      };
    },
    /** The bets of the round before stay, because its result is still being shown. */
    setActiveRound: (state, { payload: roundNo }: PayloadAction<string>) => {
      if (roundNo === state.currentRound) return;
      state.previousRound = state.currentRound;
      state.currentRound = roundNo;
      for (const key of Object.keys(state.bets)) {
        const round = roundOfKey(key);
        if (round !== state.currentRound && round !== state.previousRound) delete state.bets[key];
      }
    },
    clearCasinoBets: () => initialState,
  },
});

export const casinoBetsReducer = slice.reducer;
export const { recordBet, setActiveRound, clearCasinoBets } = slice.actions;

export const useCasinoBets = () => useAppSelector((state) => state.casinoBets.bets);
