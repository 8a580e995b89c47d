import type { useNavigationContainerRef } from 'expo-router';

/**
 * Steps through the browser's history often know a page by its address only. It opens in the app that runs: a root
 * without the key of the running one would start the app anew, at home.
 */
export function openInRunningApp(container: ReturnType<typeof useNavigationContainerRef>) {
  const navigation = container.current;
  if (!navigation) return undefined;
  const resetRoot = navigation.resetRoot.bind(navigation);
  navigation.resetRoot = (state) => {
    if (!state || state.stale === false) return resetRoot(state);
    const running = container.getRootState().routes;
    const keyOf = (name: string) => running.find((route) => route.name === name)?.key;
    resetRoot({ ...state, routes: state.routes.map((route) => ({ key: keyOf(route.name), ...route })) });
  };
  return () => {
    navigation.resetRoot = resetRoot;
  };
}
