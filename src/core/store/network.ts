import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { useAppSelector } from './hooks';

export interface NetworkStatus {
  /** Null until the phone has told. */
  isConnected: boolean | null;
  isInternetReachable: boolean | null;
}

interface WithNetwork {
  network: NetworkStatus;
}

const slice = createSlice({
  name: 'network',
  initialState: { isConnected: null, isInternetReachable: null } as NetworkStatus,
  reducers: {
    setNetworkStatus: (state, { payload }: PayloadAction<NetworkStatus>) => {
      state.isConnected = payload.isConnected;
      state.isInternetReachable = payload.isInternetReachable;
    },
  },
});

export const networkReducer = slice.reducer;
export const networkActions = slice.actions;
export const { setNetworkStatus } = slice.actions;

export const selectIsConnected = ({ network }: WithNetwork) => network.isConnected;

/** What is not known yet counts as online, or every start would begin with the offline banner. */
export const selectIsOffline = ({ network }: WithNetwork) =>
  network.isConnected === false || network.isInternetReachable === false;

export const useIsConnected = () => useAppSelector(selectIsConnected);
export const useIsOffline = () => useAppSelector(selectIsOffline);
