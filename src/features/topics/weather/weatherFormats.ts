import { NO_FIGURE } from '@/market/money';

export const NO_VALUE = NO_FIGURE;

/** "27.0" */
export const formatTemp = (degrees: number | null | undefined): string => degrees?.toFixed(1) ?? NO_VALUE;

/** "65%" */
export const formatWhole = (value: number | null | undefined, suffix = ''): string =>
  typeof value === 'number' ? `${Math.round(value)}${suffix}` : NO_VALUE;

/** As it was measured: a little rain is not none. */
export const formatRain = (mm: number | null | undefined): string => mm?.toString() ?? NO_VALUE;
