/**
 * What goes out is what stands there: a form takes no change while it is sent. Its fields aren't disabled, or the phone
 * would put the keyboard away, and the sheet would move.
 */
import type { ComponentProps } from 'react';

import { Box } from '../primitives';

/** For every function that changes a field: `const lock = lockWhile(isSending)`, then `onChange={lock(setText)}`. */
export const lockWhile =
  (isSending: boolean) =>
  <Args extends unknown[]>(change: (...args: Args) => void) =>
  (...args: Args): void => {
    if (!isSending) change(...args);
  };

interface Props extends ComponentProps<typeof Box> {
  isSending: boolean;
}

/** The fields of a form, paler while they are locked. */
export const FormFields = ({ isSending, ...box }: Props) => <Box {...box} opacity={isSending ? 0.75 : 1} />;
