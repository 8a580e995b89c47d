/*
 * Holds the two entries of a new PIN, compares them and sends the PIN once they agree. A failed
 * submit ends in false and an error to show, not in an exception. A PIN whose answer was lost is
 * kept and handed over with the next attempt, because the account may already have it.
 */
import { useRef, useState } from 'react';

import { isAuthTransportError } from '@/auth/authTransport';
import { pinFailure } from '@/auth/pinDevice';
import { setPin as setPinAtServer } from '@/auth/pinOperations';
import { getErrorMessage } from '@/core/errors';
import { isOutcomeUnknown } from '@/core/outcome';
import { useAppDispatch } from '@/core/store';

import { PIN_LENGTH, type PinFlowError } from './usePinFlow';

/** A new PIN, typed twice. */
export function usePinSetupForm() {
  const dispatch = useAppDispatch();
  const [pin, setPin] = useState('');
  const [confirm, setConfirm] = useState('');
  const [busy, setBusy] = useState(false);
  const [serverError, setServerError] = useState<PinFlowError | null>(null);
  const lostPin = useRef<string>(undefined);

  const pinComplete = pin.length === PIN_LENGTH;
  const bothComplete = pinComplete && confirm.length === PIN_LENGTH;
  const valid = bothComplete && pin === confirm;
  // Worked out on each render and ranked above the server's error. 4711 with 58 shows no mismatch
  // yet, 4711 with 5822 does.
  const error: PinFlowError | null = bothComplete && !valid ? { kind: 'mismatch' } : serverError;

  /** Whether the account now has a PIN. */
  const submit = async (): Promise<boolean> => {
    if (!valid || busy) return false;
    setBusy(true);
    setServerError(null);
    try {
      await dispatch(setPinAtServer(pin, lostPin.current));
      return true;
    } catch (failure) {
      // On another phone; the PIN gate asks for it later.
      if (pinFailure(failure).code === 'pin_already_set') return true;
      // The first lost PIN stays: if 4711 and then 5822 get no answer, the third attempt still
      // names 4711.
      if (isOutcomeUnknown(failure)) lostPin.current ??= pin;
      setServerError(
        isAuthTransportError(failure)
          ? { kind: 'offline' }
          : { kind: 'other', message: getErrorMessage(failure) },
      );
      return false;
    } finally {
      setBusy(false);
    }
  };

  const changed = (store: (digits: string) => void) => (digits: string) => {
    store(digits);
    setServerError(null);
  };
  return {
    pin,
    confirm,
    busy,
    error,
    valid,
    pinComplete,
    changePin: changed(setPin),
    changeConfirm: changed(setConfirm),
    submit,
  };
}
