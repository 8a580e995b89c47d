import { appPath, type AppPath } from '@/navigation/links';

/** The route of the message that started the app, kept until the app can go there. */
let held: AppPath | null = null;

/** A newer route takes the place of the one held. */
export function setPendingDeepLink(route: string): void {
  held = appPath(route);
}

export const peekPendingDeepLink = (): AppPath | null => held;

export function consumePendingDeepLink(): AppPath | null {
  const route = held;
  held = null;
  return route;
}
