import type { ReactNode } from 'react';

/** A phone keeps the layout of a covered screen by itself; see the browser's version. */
export const KeptWhileCovered = ({ children }: { children: ReactNode }) => children;
