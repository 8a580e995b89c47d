/**
 * What the layers above do when a session begins or ends. They hand it in at start-up, since nothing here may import
 * them; a service that nobody provides does nothing.
 */
export interface SessionServices {
  /** Ties the phone's push messages to the account; neither waits nor fails. */
  registerPush: (accessToken: string) => void;
  /** Runs while the token still works; null when there is none. */
  unregisterPush: (accessToken: string | null) => Promise<void>;
  trackEvent: (name: string, data?: Record<string, string>) => void;
  /** For a new account. */
  trackRegistration: () => void;
}

const services: SessionServices = {
  registerPush: () => {},
  unregisterPush: async () => {},
  trackEvent: () => {},
  trackRegistration: () => {},
};

export const provideSessionServices = (given: Partial<SessionServices>) => Object.assign(services, given);

export const sessionServices: Readonly<SessionServices> = services;
