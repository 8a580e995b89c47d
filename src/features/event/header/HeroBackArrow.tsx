/*
 * Draws a back button that takes its place in the normal layout, whereas `BackButton` floats over
 * the page. The icon points to the right, so the whole pressable is turned by 180 degrees to make
 * it point back.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import { Icon } from '@/ui/primitives';

/** The way back in the first line of a hero. */
export function HeroBackArrow({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Pressable
      role="button"
      aria-label={t('common.goBack')}
      hitSlop={8}
      onPress={onPress}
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
  );
}
