import { useCallback } from 'react';

import { fantasyMatchHref } from '@/navigation/fantasyLinks';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';

/** Leads to a match's lobby; two quick taps open one. */
export function useOpenFantasyMatch() {
  const { push } = useNavigationGuard();
  return useCallback((cricketMatchId: string) => void push(fantasyMatchHref(cricketMatchId)), [push]);
}
