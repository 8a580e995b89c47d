/*
 * Runs the PIN dialogue as a small state machine: submit takes the digits of the present step and
 * either moves on or calls one of the caller's actions. Digits needed later wait in a ref until
 * the new PIN has been confirmed. A failed action is turned into a PinFlowError, and its kind
 * decides which step comes next. A request without an answer may still have worked, so the flow
 * remembers the new PIN it carried and lets the user try it as the current one.
 */
import { useRef, useState } from 'react';

import { isAuthTransportError } from '@/auth/authTransport';
import { forgetTries, mayHaveWorked } from '@/auth/lostTries';
import { pinFailure } from '@/auth/pinDevice';
import type { PinResetSent } from '@/auth/pinOperations';
import { ApiError, getErrorMessage } from '@/core/errors';
import { isOutcomeUnknown } from '@/core/outcome';
import { lockWhile } from '@/ui/inputs/formLock';

export const PIN_LENGTH = 4;
export const PIN_RESET_CODE_LENGTH = 6;

/** What the user types: the PIN to check, the PIN to change, a reset code, a new PIN, and that one again. */
export type PinStep = 'enter' | 'current' | 'code' | 'new' | 'confirm';

export type PinFlowError =
  | { kind: 'incorrect' | 'maybeChanged'; attemptsLeft: number | null }
  | { kind: 'locked' | 'mismatch' | 'wrongCode' | 'maybeReset' | 'noEmail' | 'notRemembered' | 'offline' }
  | { kind: 'other'; message: string };

interface Options {
  start: PinStep;
  actions: {
    check?: (pin: string) => Promise<unknown>;
    change?: (currentPin: string, newPin: string) => Promise<unknown>;
    /** Null when something else has to come before a code can be sent. */
    sendReset?: () => Promise<PinResetSent | null>;
    reset?: (code: string, newPin: string) => Promise<unknown>;
  };
  onDone: () => void;
}

export type PinFlow = ReturnType<typeof usePinFlow>;

/** Leads through every dialogue about the PIN. What the server does with the digits is for the actions to say. */
export function usePinFlow({ start, actions, onDone }: Options) {
  const [step, setStep] = useState(start);
  const [value, setValue] = useState('');
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<PinFlowError | null>(null);
  const [resetDestination, setResetDestination] = useState<string | null>(null);
  // Holds either current or code, depending on where the new PIN is headed, and next until it has
  // been repeated. No rendering depends on it, so a ref will do.
  const typed = useRef<{ current?: string; code?: string; next?: string }>({});
  /** New PINs that were sent without an answer. */
  const lostNew = useRef(new Set<string>());

  // Each change of step empties the field and replaces the error, so an old message does not
  // outlive its step.
  const goTo = (next: PinStep, failure: PinFlowError | null = null) => {
    setStep(next);
    setValue('');
    setError(failure);
  };

  const run = async (
    action: Promise<unknown> | undefined,
    stepAfter: (kind: PinFlowError['kind']) => PinStep,
  ) => {
    setBusy(true);
    try {
      await action;
      onDone();
    } catch (failure) {
      const { code, next } = typed.current;
      // A check from 'enter' or 'current' has no next, so it adds nothing here even when its
      // answer is lost.
      if (next !== undefined && isOutcomeUnknown(failure)) lostNew.current.add(next);
      const told = readPinFlowError(failure, code !== undefined);
      goTo(stepAfter(told.kind), told);
    } finally {
      setBusy(false);
    }
  };

  const finish = async (pin: string) => {
    const { code, current } = typed.current;
    if (code !== undefined) {
      // A wrong code has to be typed anew, and a reset that may have worked goes back to the
      // start, where the new PIN can be tried. After other failures, such as 'offline', the code
      // is kept and the new PIN is asked for again.
      await run(actions.reset?.(code, pin), (kind) =>
        kind === 'maybeReset' ? start : kind === 'wrongCode' ? 'code' : 'new',
      );
    } else if (current !== undefined) {
      // These kinds speak against the current PIN, so that one is asked for again. After the rest
      // it stays in typed and goes out with the next new PIN.
      const isRefused = (kind: PinFlowError['kind']) =>
        ['incorrect', 'maybeChanged', 'locked'].includes(kind);
      await run(actions.change?.(current, pin), (kind) => (isRefused(kind) ? 'current' : 'new'));
    }
  };

  const submit = async (digits: string) => {
    if (busy) return;
    switch (step) {
      case 'enter':
        typed.current = {};
        return run(actions.check?.(digits), () => 'enter');
      case 'current':
      case 'code':
        typed.current = { [step]: digits };
        // Whoever types the new PIN here finds out whether it holds already.
        if (step === 'current' && actions.check && lostNew.current.has(digits)) {
          return run(actions.check(digits), (kind) => {
            // The new PIN does not hold, so the lost change is no longer a likely reason for a
            // refusal: the next one reads 'incorrect', not 'maybeChanged'.
            if (kind === 'incorrect') forgetTries();
            return step;
          });
        }
        return goTo('new');
      case 'new':
        typed.current.next = digits;
        return goTo('confirm');
      case 'confirm':
        if (digits !== typed.current.next) return goTo('new', { kind: 'mismatch' });
        return finish(digits);
    }
  };

  const startReset = async () => {
    if (busy || !actions.sendReset) return;
    setBusy(true);
    try {
      const sent = await actions.sendReset();
      if (!sent) return;
      // Cleared once a code is on its way, so that finish finds no current PIN beside the code.
      typed.current = {};
      setResetDestination(sent.destination);
      goTo('code');
    } catch (failure) {
      // False even if typed still holds an earlier code: a 401 here is about sending a code, not
      // about one that was typed.
      setError(readPinFlowError(failure, false));
    } finally {
      setBusy(false);
    }
  };

  return {
    step,
    value,
    busy,
    error,
    resetDestination,
    length: step === 'code' ? PIN_RESET_CODE_LENGTH : PIN_LENGTH,
    canForget: actions.sendReset !== undefined && (step === 'enter' || step === 'current'),
    changeValue: lockWhile(busy)((text: string) => {
      setValue(text);
      // Emptying the field leaves the message standing; the first new digit removes it.
      if (text) setError(null);
    }),
    submit,
    startReset,
  };
}

/**
 * The order matters: named codes come before the bare 401, which means a wrong reset code only
 * when none of them fits.
 */
function readPinFlowError(failure: unknown, hasResetCode: boolean): PinFlowError {
  if (isAuthTransportError(failure)) return { kind: 'offline' };
  const { code, attemptsLeft } = pinFailure(failure);
  const isMaybeDone = mayHaveWorked(failure);
  if (code === 'pin_incorrect') return { kind: isMaybeDone ? 'maybeChanged' : 'incorrect', attemptsLeft };
  if (code === 'pin_locked') return { kind: 'locked' };
  if (code === 'pin_reset_no_email') return { kind: 'noEmail' };
  if (code === 'pin_device_not_remembered') return { kind: 'notRemembered' };
  if (hasResetCode && failure instanceof ApiError && failure.status === 401) {
    return { kind: isMaybeDone ? 'maybeReset' : 'wrongCode' };
  }
  return { kind: 'other', message: getErrorMessage(failure) };
}
