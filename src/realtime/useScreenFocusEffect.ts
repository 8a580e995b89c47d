import { NavigationContext } from 'expo-router/react-navigation';
import { type EffectCallback, use, useEffect } from 'react';

/**
 * Runs `effect` while the screen is in front, and its clean-up when another covers it. Outside a navigator it runs
 * while the component is mounted. Give it an effect that stays the same between draws.
 */
export function useScreenFocusEffect(effect: EffectCallback): void {
  const screen = use(NavigationContext);

  useEffect(() => {
    if (!screen) return effect();
    let running = false;
    let cleanUp: ReturnType<EffectCallback>;
    const start = () => {
      if (running) return;
      running = true;
      cleanUp = effect();
    };
    const stop = () => {
      if (!running) return;
      running = false;
      cleanUp?.();
    };
    if (screen.isFocused()) start();
    const subscriptions = [screen.addListener('focus', start), screen.addListener('blur', stop)];
    return () => {
      stop();
      subscriptions.forEach((unsubscribe) => unsubscribe());
    };
  }, [screen, effect]);
}
