import { useTranslation } from 'react-i18next';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useMeProfile } from '@/api/useMeProfile';
import type { TextKey } from '@/i18n/types';
import { useRs, useTheme } from '@/theme/theme';

import { ProfileAvatar } from '../badges/ProfileAvatar';
import type { IconName } from '../iconGlyphs';
import { Box } from '../primitives';
import { BottomNavCell } from './BottomNavCell';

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

const FACE_SIZE = 26;

function OwnFace({ active }: { active: boolean }) {
  const { colors } = useTheme();
  const rs = useRs();
  const { profile } = useMeProfile();
  // On a wide phone the bar is no higher, and a larger face would stand out of it.
  const size = Math.min(FACE_SIZE, FACE_SIZE ** 2 / rs(FACE_SIZE));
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
      <ProfileAvatar profile={profile} size={size} />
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
  const { bottom } = useSafeAreaInsets();
  return (
    <Box backgroundColor="surfaceCard" style={{ paddingBottom: bottom }}>
      <Box flexDirection="row" height={BOTTOM_NAV_HEIGHT} borderTopWidth={1} borderColor="borderDefault">
        {TABS.map(({ id, label, icon }) => (
          <BottomNavCell
            key={id}
            label={t(label)}
            icon={icon}
            chosen={id === active}
            onPress={() => onChange(id)}
          >
            <OwnFace active={id === active} />
          </BottomNavCell>
        ))}
      </Box>
    </Box>
  );
}
