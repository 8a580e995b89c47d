import { useRef, useState } from 'react';

import { CASINO_STAKES } from '@/core/casinoStake';
import { useCasinoStake, usePreferencesActions } from '@/core/store/preferences';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';

/** What a tap spends, in rupees. One of the chips counts for all games, any other amount for this visit of the table. */
export function useTableStake() {
  const preset = useCasinoStake();
  const { setCasinoStake } = usePreferencesActions();
  const [custom, setCustom] = useState<number | null>(null);
  const customSheet = useRef<SheetHandle>(null);

  function choose(stake: number) {
    setCustom(null);
    setCasinoStake(stake);
  }
  const isPreset = (stake: number) => CASINO_STAKES.some((one) => one === stake);
  return {
    stake: custom ?? preset,
    choose,
    /** From the sheet. */
    save: (stake: number) => (isPreset(stake) ? choose(stake) : setCustom(stake)),
    customSheet,
  };
}

export type TableStake = ReturnType<typeof useTableStake>;
