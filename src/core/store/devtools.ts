/*
 * Puts a placeholder over access and refresh tokens in what Redux DevTools is given of actions and
 * state. It works on copies, so the reducers and the store go on with the real values.
 */
import type { Action } from '@reduxjs/toolkit';

import { isRecord, readRecord, type UnknownRecord } from '../read';
import type { RootState } from './index';

const REDACTED = { accessToken: '[redacted]', refreshToken: '[redacted]' };

const holdsTokens = (value: unknown): value is UnknownRecord => isRecord(value) && 'accessToken' in value;

/** What the state inspector shows of an action: everything but a session's tokens. */
export function sanitizeAppAction<Shown extends Action>(action: Shown): Shown {
  const { payload } = readRecord(action);
  // REDACTED is spread last so that it overwrites the real values; placed before the payload it
  // would be overwritten by them.
  if (holdsTokens(payload)) return { ...action, payload: { ...payload, ...REDACTED } };
  // The tokens may also lie one level down, under `tokens`. An action with neither shape is
  // returned as the same object.
  if (!isRecord(payload) || !holdsTokens(payload.tokens)) return action;
  return { ...action, payload: { ...payload, tokens: { ...payload.tokens, ...REDACTED } } };
}

export function sanitizeAppState<State>(state: State): State {
  const { auth } = state as RootState;
  if (!auth.session) return state;
  const session = { ...auth.session, tokens: { ...auth.session.tokens, ...REDACTED } };
  return { ...state, auth: { ...auth, session } };
}
