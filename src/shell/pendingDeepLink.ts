/** The route of the message that started the app, kept until the app can go there. */
let held: string | null = null;

/** A newer route takes the place of the one held. */
export function setPendingDeepLink(route: string): void {
  held = route;
}

export const peekPendingDeepLink = (): string | null => held;

export function consumePendingDeepLink(): string | null {
  const route = held;
  held = null;
  return route;
}
