import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import type { ReactNode } from 'react';
import { Platform, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRs } from '@/theme/theme';

/** How much of the screen the sheet takes: at rest, and with the keyboard open. */
export const TRADE_SHEET_SHARES = [0.9, 0.96] as const;
const [AT_REST, IN_FULL] = TRADE_SHEET_SHARES;

interface Props {
  children: ReactNode;
  /** What the keyboard covers. */
  inset?: number;
}

const CONTROLS = ['button', 'radio', 'tab', 'switch'].map((role) => `[role=${role}]`).join();

/** A browser would give the control the focus, and with the field that had it the keyboard would go. */
const leaveKeyboardOpen = Platform.OS === 'web' && {
  onMouseDown: (event: { target: Element; preventDefault: () => void }) => {
    if (event.target.closest(CONTROLS)) event.preventDefault();
  },
};

/** What scrolls in the trade sheet. */
export function TradeSheetFrame({ children, inset = 0 }: Props) {
  const rs = useRs();
  const { bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  // The content is as high as the sheet in full; at rest the end of it hangs below the screen.
  const below = inset > 0 ? inset : Math.ceil(height * (IN_FULL - AT_REST));
  return (
    <BottomSheetScrollView
      {...leaveKeyboardOpen}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        gap: rs(16),
        paddingHorizontal: rs(16),
        paddingBottom: Math.max(bottom + rs(16), rs(24)) + below,
      }}
    >
      {children}
    </BottomSheetScrollView>
  );
}
