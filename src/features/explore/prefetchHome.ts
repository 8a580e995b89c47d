import { catalogApi } from '@/api/catalog';
import { cmsApi } from '@/api/cms';
import { eventsApi } from '@/api/events';
import { walletApi } from '@/api/wallet';
import { MOBILE_HOME_SCREEN_KEY } from '@/core/cmsContent';
import { store } from '@/core/store';
import { LIST_PAGE_SIZE } from '@/features/feed/useListGrowth';

/** The first page as the home feed asks for it. */
const FIRST_EVENTS = { surface: 'home', fields: 'compact', limit: LIST_PAGE_SIZE, offset: 0 };

/** By then the page holds the answers itself; what nobody holds is dropped. */
const HELD_MS = 15_000;

/** Has what the home page opens with on its way while the splash still shows. */
export function prefetchHome(): void {
  const questions = [
    store.dispatch(eventsApi.endpoints.listEventsInfinite.initiate(FIRST_EVENTS)),
    store.dispatch(cmsApi.endpoints.getCmsScreen.initiate(MOBILE_HOME_SCREEN_KEY)),
    store.dispatch(catalogApi.endpoints.getCatalogEventTypes.initiate()),
    store.dispatch(walletApi.endpoints.getWallet.initiate()),
  ];
  setTimeout(() => questions.forEach((question) => question.unsubscribe()), HELD_MS);
}
