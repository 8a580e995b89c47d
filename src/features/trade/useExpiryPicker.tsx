import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import type { ReactNode } from 'react';

import { expiryToStartFrom, latestExpiryMs, pickedExpiry } from './orderExpiry';

export interface ExpiryPickerOptions {
  /** The time picked before. */
  expiresAt: string | null;
  closesAtIso: string | null | undefined;
  onPick: (expiresAt: string) => void;
}

export interface ExpiryPicker {
  pick: () => void;
  /** To be drawn by whoever asks. */
  picker: ReactNode;
}

/** Asks for the day and then for the time, in the phone's own dialogs. Whoever leaves one has picked nothing. */
export function useExpiryPicker({ expiresAt, closesAtIso, onPick }: ExpiryPickerOptions): ExpiryPicker {
  const pick = () => {
    const nowMs = Date.now();
    const latestMs = latestExpiryMs(closesAtIso, nowMs);
    DateTimePickerAndroid.open({
      mode: 'date',
      value: expiryToStartFrom(expiresAt, closesAtIso, nowMs),
      minimumDate: new Date(nowMs),
      ...(latestMs !== null && { maximumDate: new Date(latestMs) }),
      onValueChange: (_date, day) =>
        DateTimePickerAndroid.open({
          mode: 'time',
          value: day,
          onValueChange: (_time, time) => onPick(pickedExpiry(day, time, closesAtIso, Date.now())),
        }),
    });
  };
  return { pick, picker: null };
}
