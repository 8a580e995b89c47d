import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { footballHero } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import { Box, Icon } from '@/ui/primitives';

import { DarkPart } from '../DarkPart';

interface Props {
  onBack: () => void;
  /** Beside the back button. */
  top: ReactNode;
  children: ReactNode;
}

/** The dark panel at the top of a football event's screen. */
export function FootballHeroFrame({ onBack, top, children }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const insets = useSafeAreaInsets();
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
          <Pressable
            role="button"
            aria-label={t('common.goBack')}
            hitSlop={8}
            onPress={onBack}
            style={{
              width: rs(32),
              height: rs(32),
              alignItems: 'center',
              justifyContent: 'center',
              transform: [{ rotate: '180deg' }],
            }}
          >
            <Reach />
            <Icon name="arrowRight" size={rs(22)} stroke={2.2} color="textPrimary" />
          </Pressable>
          {top}
        </Box>
        {children}
      </Box>
    </DarkPart>
  );
}
