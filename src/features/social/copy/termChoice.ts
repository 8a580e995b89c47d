import { rupeesToMinor } from '@/market/money';
import { withPlainDigits } from '@/ui/inputs/typedNumber';

import { MAX_NOTIONAL_PRESETS_MINOR, MIRROR_PRESETS_BPS, percentFromBps, readDecimal } from './copyRules';

/** What a term can be, and how it is written in its own field: percent or rupees, each a hundredth of the value. */
export interface Term {
  presets: readonly number[];
  write: (value: number) => string;
  /** Takes away what people write into such a number. */
  clean: (typed: string) => string;
}

export const MIRROR: Term = {
  presets: MIRROR_PRESETS_BPS,
  write: percentFromBps,
  clean: (typed) => typed.trim(),
};
export const CAP: Term = {
  presets: MAX_NOTIONAL_PRESETS_MINOR,
  write: (minor) => String(minor / 100),
  clean: (typed) => typed.replace(/[₹,\s]/g, ''),
};

/** One of the ready values, or one of the user's own. */
export interface Choice {
  value: number;
  /** In the field for a value of one's own; blank while a ready one is chosen. */
  text: string;
  /** What is to be seen is what `value` says, so that money may go by it. */
  isGood: boolean;
}

/** Null for a text that is no number, or none above 0. */
function readHundredths(text: string): number | null {
  const number = readDecimal(text) ?? 0;
  return number > 0 && Number.isFinite(number) ? Math.max(1, rupeesToMinor(number)) : null;
}

export const pickReady = (value: number): Choice => ({ value, text: '', isGood: true });

/** A stored value is kept as it is, also where the field has no room for all its digits. */
export const showStored = ({ presets, write }: Term, value: number): Choice =>
  presets.includes(value) ? pickReady(value) : { value, text: write(value), isGood: value > 0 };

/** Emptied, the field gives way to the ready value that was last meant; what can't be read changes nothing. */
export function typeOwn({ presets, clean }: Term, { value }: Choice, entered: string): Choice {
  const text = withPlainDigits(entered);
  if (text.trim() === '') return { value, text: '', isGood: presets.includes(value) };
  const typed = readHundredths(clean(text));
  return { value: typed ?? value, text, isGood: typed !== null };
}
