import {
  combineReducers,
  configureStore,
  type Reducer,
  type ThunkAction,
  type UnknownAction,
} from '@reduxjs/toolkit';
import {
  FLUSH,
  PAUSE,
  PERSIST,
  persistReducer,
  persistStore,
  PURGE,
  REGISTER,
  REHYDRATE,
} from 'redux-persist';

import { userApi } from '../requestCache';
import { authReducer } from './auth';
import { casinoBetsReducer } from './casinoBets';
import { sanitizeAppAction, sanitizeAppState } from './devtools';
import { liveReducer, type LiveState } from './live';
import { networkReducer } from './network';
import { preferencesReducer, PREFERENCES_PERSIST_CONFIG, type Preferences } from './preferences';
import { uiReducer } from './ui';

export { LiveStoreContext, useAppDispatch, useAppSelector, useLiveDispatch, useLiveSelector } from './hooks';

const inDevelopment = process.env.NODE_ENV !== 'production';

export const rootReducer = combineReducers({
  auth: authReducer,
  ui: uiReducer,
  network: networkReducer,
  // What the persistence layer keeps beside the six fields concerns nobody else.
  preferences: persistReducer(
    PREFERENCES_PERSIST_CONFIG,
    preferencesReducer,
  ) as unknown as Reducer<Preferences>,
  casinoBets: casinoBetsReducer,
  [userApi.reducerPath]: userApi.reducer,
});

export type RootState = ReturnType<typeof rootReducer>;

/** A main store of its own, without persistence; the app has `store`. */
export function makeStore(preloadedState?: Partial<RootState>) {
  return configureStore({
    reducer: rootReducer,
    preloadedState,
    middleware: (getDefaultMiddleware) =>
      getDefaultMiddleware({
        serializableCheck: {
          ignoredPaths: ['userApi'],
          ignoredActions: [FLUSH, REHYDRATE, PAUSE, PERSIST, PURGE, REGISTER],
          ignoredActionPaths: ['meta.arg', 'meta.baseQueryMeta', 'payload'],
        },
        immutableCheck: { ignoredPaths: ['userApi'] },
      }).concat(userApi.middleware),
    devTools: inDevelopment && {
      name: 'velun-app',
      actionSanitizer: sanitizeAppAction,
      stateSanitizer: sanitizeAppState,
    },
  });
}

export const store = makeStore();
export const persistor = persistStore(store);

export type AppStore = typeof store;
export type AppDispatch = AppStore['dispatch'];
/** An operation that is dispatched: it reads the state when it runs and may wait between its actions. */
export type AppThunk<Result = void> = ThunkAction<Result, RootState, unknown, UnknownAction>;

/** Comparing these at every frame would cost a development build more than the frame itself. */
const LARGE_MAPS = [
  'realtime.marketSnapshots',
  'realtime.catalogMarks',
  'matchLive.snapshots',
  'footballLive.frames',
];

export function makeLiveStore(preloadedState?: Partial<LiveState>) {
  return configureStore({
    reducer: liveReducer,
    preloadedState,
    middleware: (getDefaultMiddleware) =>
      getDefaultMiddleware({
        serializableCheck: { ignoredPaths: LARGE_MAPS, ignoredActionPaths: ['payload'] },
        immutableCheck: { ignoredPaths: LARGE_MAPS },
      }),
    devTools: inDevelopment && { name: 'velun-live' },
  });
}

/** Holds what arrives many times a second, so that a tick wakes only those who show live figures. */
export const liveStore = makeLiveStore();
export type LiveStore = typeof liveStore;
