import type { AppDispatch } from '@/core/store';

import type { FantasyContestDetail } from './entries';
import { fantasyApi } from './fantasyApi';

/** The contest as it stands after the user's last change. */
export const fetchFreshContest =
  (dispatch: AppDispatch) =>
  async (contestNo: string): Promise<FantasyContestDetail | null> => {
    // An answer on its way may be older than the change.
    await dispatch(fantasyApi.util.getRunningQueryThunk('getFantasyContest', contestNo));
    const fresh = fantasyApi.endpoints.getFantasyContest.initiate(contestNo, {
      forceRefetch: true,
      subscribe: false,
    });
    return (await dispatch(fresh).unwrap()) ?? null;
  };
