/*
 * Translates between the router's tab state and the app's own bar. A press is turned from a tab
 * into a route key, announced to the navigator's listeners, and only then carried out, by route
 * name.
 */
import type { BottomTabBarProps } from 'expo-router/js-tabs';
import { memo } from 'react';

import { useUiActions } from '@/core/store/ui';
import { BottomNav, type BottomNavTab } from '@/ui/controls/BottomNav';
import { Box } from '@/ui/primitives';

const HOME_ROUTE = '(explore)';
const TABS: readonly BottomNavTab[] = ['home', 'leaderboard', 'tavelle', 'portfolio', 'profile'];

/**
 * A missing name or one that is no tab, such as '(explore)' itself, ends up as 'home', so the bar
 * has a tab to mark even when the index finds no route.
 */
const tabOfRoute = (name = HOME_ROUTE): BottomNavTab => TABS.find((id) => id === name) ?? 'home';
const routeOfTab = (id: BottomNavTab) => (id === 'home' ? HOME_ROUTE : id);

interface Props {
  state: { index: number; routes: readonly { name: string; key: string }[] };
  emitter: {
    emit: (event: { type: 'tabPress'; target?: string; canPreventDefault: true }) => {
      defaultPrevented: boolean;
    };
  };
  navigateToTab: (routeKey: string) => void;
}

export const CustomTabBar = memo(function CustomTabBar({ state, emitter, navigateToTab }: Props) {
  const { signalExploreScrollToTop } = useUiActions();
  const active = tabOfRoute(state.routes[state.index]?.name);

  const press = (id: BottomNavTab) => {
    const target = state.routes.find(({ name }) => name === routeOfTab(id))?.key;
    // Announced before moving, so that a screen listening for the press can prevent the change of
    // tab.
    const { defaultPrevented } = emitter.emit({ type: 'tabPress', target, canPreventDefault: true });
    if (target && !defaultPrevented) navigateToTab(target);
    // The active tab is still the one from before the press: coming home from the portfolio
    // doesn't scroll, pressing home again does.
    if (id === 'home' && active === 'home') signalExploreScrollToTop();
  };
  return <BottomNav active={active} onChange={press} />;
});

/** Between the router's tab navigator and the app's own bar, which lies over the screens: they make room for it. */
export const TabsTabBar = ({ state, navigation }: BottomTabBarProps) => (
  <Box position="absolute" left={0} right={0} bottom={0}>
    <CustomTabBar
      state={state}
      emitter={navigation}
      navigateToTab={(key) => {
        // The bar hands back a key, but navigate is called with a name.
        const route = state.routes.find((one) => one.key === key);
        if (route) navigation.navigate(route.name);
      }}
    />
  </Box>
);
