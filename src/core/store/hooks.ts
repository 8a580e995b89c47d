/*
 * Gives components typed hooks for two Redux stores, the main one through the default context and
 * the live one through LiveStoreContext. The store modules are imported as types only, so live.ts
 * can import these hooks without a cycle at run time.
 */
import type { Action } from '@reduxjs/toolkit';
import { createContext } from 'react';
import {
  createDispatchHook,
  createSelectorHook,
  useDispatch,
  useSelector,
  type ReactReduxContextValue,
} from 'react-redux';

import type { AppDispatch, RootState } from './index';
import type { LiveState } from './live';

/** Carries the live store beside the main one, which uses the default context. */
export const LiveStoreContext = createContext<ReactReduxContextValue<LiveState, Action> | null>(null);

export const useAppDispatch = useDispatch.withTypes<AppDispatch>();
export const useAppSelector = useSelector.withTypes<RootState>();
/**
 * Bound to the live context: an action dispatched here does not reach the main store.
 */
export const useLiveDispatch = createDispatchHook(LiveStoreContext);
export const useLiveSelector = createSelectorHook(LiveStoreContext).withTypes<LiveState>();
