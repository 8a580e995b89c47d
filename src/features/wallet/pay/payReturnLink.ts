/** Lets a link from outside reach the code of payments, which loads long after the first screen. */
import type { PayReturn } from './payReturnAddress';

type Settle = (back: PayReturn) => void;

let settle: Settle | null = null;
export const providePayReturn = (next: Settle | null) => void (settle = next);

/** Without that code there is no payment under way either: it is what starts them. */
export const reportPayReturn: Settle = (back) => settle?.(back);
