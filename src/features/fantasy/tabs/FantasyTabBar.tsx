/*
 * Draws the area's bottom bar and turns presses into navigation. Cells come from `FANTASY_TABS`,
 * not from the navigator's routes, and the two are matched by name, both to mark the active tab
 * and to find where a press leads. The ids must therefore equal the screen names in
 * `FantasyTabsLayout`.
 */
import type { BottomTabBarProps } from 'expo-router/js-tabs';
import { useTranslation } from 'react-i18next';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { TextKey } from '@/i18n/types';
import { BOTTOM_NAV_HEIGHT } from '@/ui/controls/BottomNav';
import { BottomNavCell } from '@/ui/controls/BottomNavCell';
import type { IconName } from '@/ui/iconGlyphs';
import { Box } from '@/ui/primitives';

/**
 * The order here is the order on screen. `satisfies` checks the text keys and icons without
 * widening the literals.
 */
export const FANTASY_TABS = [
  { id: 'index', labelKey: 'fantasy.home', icon: 'home' },
  { id: 'contests', labelKey: 'fantasy.myContests', icon: 'trophy' },
  { id: 'leaderboard', labelKey: 'fantasy.leaderboard', icon: 'chartBars' },
  { id: 'account', labelKey: 'fantasy.account', icon: 'profile' },
  { id: 'more', labelKey: 'fantasy.more', icon: 'menu' },
] as const satisfies readonly { id: string; labelKey: TextKey; icon: IconName }[];

/** Lies over the screens: each of them leaves room for it below its content. */
export function FantasyTabBar({ state, navigation }: Pick<BottomTabBarProps, 'state' | 'navigation'>) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const active = state.routes[state.index]?.name ?? 'index';

  // The event goes out before the move, so that a listener on the tab can prevent it. An id
  // without a route leads nowhere.
  const press = (id: string) => {
    const route = state.routes.find(({ name }) => name === id);
    const { defaultPrevented } = navigation.emit({
      type: 'tabPress',
      target: route?.key,
      canPreventDefault: true,
    });
    if (route && !defaultPrevented) navigation.navigate(route.name);
  };
  // The inset is added outside the fixed height, so cells keep their full size: with an inset of
  // 34, the bar is `BOTTOM_NAV_HEIGHT` + 34 high.
  return (
    <Box
      position="absolute"
      left={0}
      right={0}
      bottom={0}
      backgroundColor="surfaceCard"
      style={{ paddingBottom: bottom }}
    >
      <Box flexDirection="row" height={BOTTOM_NAV_HEIGHT} borderTopWidth={1} borderColor="borderDefault">
        {FANTASY_TABS.map(({ id, labelKey, icon }) => (
          <BottomNavCell
            key={id}
            label={t(labelKey)}
            icon={icon}
            chosen={id === active}
            onPress={() => press(id)}
          />
        ))}
      </Box>
    </Box>
  );
}
