/*
 * Hands one user API client down a part of the component tree; the hook throws where no provider
 * is above it.
 */
import { createContext, use, useState, type PropsWithChildren } from 'react';

import { createUserApiClient, type UserApiClient } from './userApiClient';

export const UserApiContext = createContext<UserApiClient | null>(null);

/** Gives the screens below it a client of their own. */
export function UserApiProvider({ children }: PropsWithChildren) {
  // Kept in state, so later draws give the readers the same client.
  const [client] = useState(createUserApiClient);
  return <UserApiContext value={client}>{children}</UserApiContext>;
}

export function useUserApi(): UserApiClient {
  const client = use(UserApiContext);
  if (!client) throw new Error('useUserApi must be used within <UserApiProvider />');
  return client;
}
