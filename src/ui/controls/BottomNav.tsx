import { useTranslation } from 'react-i18next';
import { Platform, Pressable } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useMeProfile } from '@/api/useMeProfile';
import type { TextKey } from '@/i18n/types';
import { useRs, useTheme } from '@/theme/theme';

import { ProfileAvatar } from '../badges/ProfileAvatar';
import type { IconName } from '../iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '../primitives';

/** In layout units and never scaled; the safe area comes on top. */
export const BOTTOM_NAV_HEIGHT = 56;

const TABS = [
  { id: 'home', label: 'tabs.explore', icon: 'home' },
  { id: 'leaderboard', label: 'tabs.ranks', icon: 'markets' },
  { id: 'tavelle', label: 'tabs.tavelle', icon: 'dice' },
  { id: 'portfolio', label: 'tabs.portfolio', icon: 'portfolio' },
  { id: 'profile', label: 'tabs.me', icon: null }, // the user's own face
] as const satisfies readonly { id: string; label: TextKey; icon: IconName | null }[];

export type BottomNavTab = (typeof TABS)[number]['id'];

function OwnFace({ active }: { active: boolean }) {
  const { colors } = useTheme();
  const rs = useRs();
  const { profile } = useMeProfile();
  return (
    <Box
      aria-hidden // the tab has its name
      borderRadius="full"
      style={{
        padding: rs(2),
        borderWidth: rs(2),
        borderColor: active ? colors.brand600 : 'transparent',
      }}
    >
      <ProfileAvatar profile={profile} size={26} />
    </Box>
  );
}

interface Props {
  active: BottomNavTab;
  /** Also told of a press on the active tab. */
  onChange: (tab: BottomNavTab) => void;
}

export function BottomNav({ active, onChange }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { bottom } = useSafeAreaInsets();
  return (
    <Box backgroundColor="surfaceCard" style={{ paddingBottom: bottom }}>
      <Box flexDirection="row" height={BOTTOM_NAV_HEIGHT} borderTopWidth={1} borderColor="borderDefault">
        {TABS.map(({ id, label, icon }) => {
          const chosen = id === active;
          const ink = chosen ? 'brand600' : 'textSecondary';
          return (
            <Pressable
              key={id}
              role="button"
              {...(Platform.OS === 'web'
                ? { 'aria-current': chosen } // with the visible text for its name
                : { 'aria-selected': chosen, 'aria-label': t(label) })}
              onPress={() => onChange(id)}
              style={{
                flex: 1,
                alignItems: 'center',
                justifyContent: 'flex-end',
                gap: rs(2),
                paddingBottom: rs(6),
              }}
            >
              {icon ? (
                <Icon name={icon} size={rs(24)} stroke={chosen ? 2.25 : 2} color={ink} />
              ) : (
                <OwnFace active={chosen} />
              )}
              <Text
                variant="navLabel"
                color={ink}
                {...LETTER_ROOM}
                flexShrink={0}
                numberOfLines={1}
                maxFontSizeMultiplier={1.2} // the bar doesn't grow with the letters
              >
                {t(label)}
              </Text>
            </Pressable>
          );
        })}
      </Box>
    </Box>
  );
}
