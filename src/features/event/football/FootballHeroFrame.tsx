/*
 * Lays out a dark panel with the back arrow and the caller's top content in one row, and the
 * children below it. The background runs up behind the status bar, and padding keeps the content
 * clear of it.
 */
import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { footballHero } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { Box } from '@/ui/primitives';

import { DarkPart } from '../DarkPart';
import { HeroBackArrow } from '../header/HeroBackArrow';

interface Props {
  onBack: () => void;
  /** Beside the back button. */
  top: ReactNode;
  children: ReactNode;
}

/** The dark panel at the top of a football event's screen. */
export function FootballHeroFrame({ onBack, top, children }: Props) {
  const rs = useRs();
  // The inset is already a device measure, so it is added as it is, while the design sizes go
  // through rs.
  const insets = useSafeAreaInsets();
  // A screen can stay mounted beneath another, so the light status bar is mounted just while this
  // one has focus. Otherwise its style could still apply over the next screen.
  const isFocused = useOptionalIsFocused();
  return (
    <DarkPart>
      {isFocused && <StatusBar style="light" />}
      <Box
        paddingHorizontal="pageGutter"
        style={{
          paddingTop: insets.top + rs(8),
          paddingBottom: rs(20),
          gap: rs(16),
          backgroundColor: footballHero.bg,
        }}
      >
        <Box flexDirection="row" alignItems="center" gap="space2" style={{ minHeight: rs(40) }}>
          <HeroBackArrow onPress={onBack} />
          {top}
        </Box>
        {children}
      </Box>
    </DarkPart>
  );
}
