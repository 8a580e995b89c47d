/*
 * Runs the app's cache in a real store, with two endpoints added and a counted loader in place of
 * the server, to pin down when an entry loads again. Each test opens its own store, subscribes to
 * a profile and then triggers a mutation, an invalidation or a change of the network. It resets
 * the cache's state at its end.
 */
import { combineReducers, configureStore } from '@reduxjs/toolkit';

import { userApi } from './requestCache';
import { networkReducer, setNetworkStatus } from './store/network';

const load = jest.fn(async (id: number) => ({ data: `${id}` }));

const cache = userApi.injectEndpoints({
  endpoints: (build) => ({
    getProfile: build.query<string, number>({
      queryFn: (id) => load(id),
      providesTags: (_data, _error, id) => [{ type: 'PublicProfile', id }],
    }),
    follow: build.mutation<null, void>({
      // The error is returned, not thrown, and so counts as a handled failure; the tag below has
      // no id and therefore hits both profiles.
      queryFn: async () => ({ error: { status: 409, data: null } }),
      invalidatesTags: [{ type: 'PublicProfile' }],
    }),
  }),
});

function openStore() {
  // The tests share this loader, so its calls must be counted from zero for each store.
  load.mockClear();
  return configureStore({
    reducer: combineReducers({ userApi: userApi.reducer, network: networkReducer }),
    middleware: (getDefaultMiddleware) => getDefaultMiddleware().concat(userApi.middleware),
  });
}

const settled = () => new Promise((resolve) => setTimeout(resolve, 5));

test('a failed mutation too refreshes what is shown, and drops what nobody shows', async () => {
  const store = openStore();
  const shown = store.dispatch(cache.endpoints.getProfile.initiate(1));
  const left = store.dispatch(cache.endpoints.getProfile.initiate(2));
  await Promise.all([shown, left]);
  // Leaving alone doesn't remove the entry yet, as unused data is kept for 600 seconds; its
  // absence below comes from the mutation.
  left.unsubscribe();

  await store.dispatch(cache.endpoints.follow.initiate());
  await settled();
  expect(load.mock.calls).toEqual([[1], [2], [1]]);
  expect(cache.endpoints.getProfile.select(2)(store.getState()).isUninitialized).toBe(true);
  store.dispatch(userApi.util.resetApiState());
});

test('an answer that was under way when its data changed is asked for again', async () => {
  const store = openStore();
  const shown = store.dispatch(cache.endpoints.getProfile.initiate(1));
  // Nothing has been awaited so far, so the first load is still pending here.
  store.dispatch(userApi.util.invalidateTags([{ type: 'PublicProfile', id: '1' }]));
  await shown;
  await settled();
  expect(load).toHaveBeenCalledTimes(2);
  store.dispatch(userApi.util.resetApiState());
});

test('what is shown is read again when the connection returns, not when it merely stays', async () => {
  const store = openStore();
  await store.dispatch(cache.endpoints.getProfile.initiate(1));
  const tell = (isConnected: boolean, isInternetReachable: boolean | null) =>
    store.dispatch(setNetworkStatus({ isConnected, isInternetReachable }));
  tell(true, null);
  tell(true, true);
  await settled();
  expect(load).toHaveBeenCalledTimes(1);
  // Only a status that follows an offline one counts as a return, so this step has to come first.
  tell(true, false);
  tell(true, true);
  await settled();
  expect(load).toHaveBeenCalledTimes(2);
  store.dispatch(userApi.util.resetApiState());
});
