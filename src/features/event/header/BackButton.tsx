/*
 * Draws the round button at the top left of the page, just below the safe area, and calls the
 * handler it is given.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { mediaHeroSs1 } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { Icon } from '@/ui/primitives';

/**
 * Unscaled. The collapsing header reckons with it too: it leaves a row of this height free above
 * its title and starts its collapsed bar at 16 + 44 + 12 = 72, right of the button.
 */
export const BACK_SIZE = 44;

/** Stays in its place over the page, whatever the page shows. */
export function BackButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  const { top } = useSafeAreaInsets();
  const size = rs(BACK_SIZE);
  return (
    <Pressable
      role="button"
      aria-label={t('common.goBack')}
      hitSlop={8}
      onPress={onPress}
      style={{
        position: 'absolute',
        zIndex: 1,
        top: top + rs(8),
        left: rs(16),
        width: size,
        height: size,
        alignItems: 'center',
        justifyContent: 'center',
        borderRadius: size / 2,
        backgroundColor: mediaHeroSs1.chipBg,
      }}
    >
      <Icon name="chevLeft" size={rs(20)} stroke={2} color="textOnMedia" />
    </Pressable>
  );
}
