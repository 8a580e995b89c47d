/** What the preview of the home design shows in place of server data. */
import type { DisplayMarket } from '@/market/types';
import type { TopMarketItem } from '@/ui/cards/HomeTopMarketRow';

import type { CmsEventItem } from '../cmsRails';

/**
 * Nothing works these figures out from each other, so change them together: 62 percent goes with a
 * price of 6.2, and 6.2 and 3.8 make 10. closesIn is a fixed text as well and doesn't follow
 * closesAtIso. The tests of the large card build on this market and expect "AR", "Arjun Rane" and
 * "Cricket" from it.
 */
export const HOME_FEATURED_MARKET: DisplayMarket = {
  id: 'preview-runs',
  kind: 'sports',
  category: 'Cricket',
  tag: 'Player prop',
  title: 'Who will score more runs tonight?',
  yesOutcomeLabel: 'Arjun Rane',
  noOutcomeLabel: 'Kabir Sethi',
  status: 'live',
  statusLabel: 'Live',
  apiStatus: 'live',
  closesAtIso: '2030-04-14T18:00:00.000Z',
  closesIn: '02:10:00',
  yes: 62,
  yesPrice: 6.2,
  noPrice: 3.8,
  volume: '₹8.36L',
  trades: 83_630,
  teamA: { short: 'AR', color: '#004BA0', name: 'Arjun Rane' },
  teamB: { short: 'KS', color: '#DD1F2E', name: 'Kabir Sethi' },
  description: 'Settles on the runs of both batters in this match.',
  source: 'Official scorecard',
};

/**
 * The same words the large card would make of the two team names, so it has to change with them.
 */
export const HOME_FEATURED_EVENT_SUBTITLE = 'Arjun Rane vs Kabir Sethi';

/**
 * Prices and amounts are strings here, unlike the numbers of a DisplayMarket. The event is live
 * and has an end, which the full banner asks for before it shows a countdown. Its two tags make
 * the subtitle "T20 Cup · Final".
 */
export const HOME_EVENT_CAROUSEL_ITEMS: CmsEventItem[] = [
  {
    eventNo: 'preview-final',
    eventType: 'cricket',
    eventTypeDisplayName: 'Cricket',
    tags: [
      { slug: 't20-cup', name: 'T20 Cup', iconUrl: null },
      { slug: 'final', name: 'Final', iconUrl: null },
    ],
    title: 'Mumbai vs Chennai',
    status: 'live',
    bannerUrl: null,
    tradeAmount: '2490000.00',
    tradeCount: 12_840,
    tradeVolume: '2490000.00',
    startsAt: null,
    endsAt: '2030-04-14T18:00:00.000Z',
    primaryMarket: {
      marketNo: 'preview-winner',
      title: 'Who will win Mumbai vs Chennai?',
      status: 'open',
      marketType: 'match_winner',
      imageUrl: null,
      yesRealtimePrice: '5.40',
      noRealtimePrice: '4.60',
      tradeVolume: '1920000.00',
      tradeAmount: '1920000.00',
      tradeCount: 9_310,
      closesAt: '2030-04-14T18:00:00.000Z',
      yesOutcomeLabel: 'Mumbai',
      noOutcomeLabel: 'Chennai',
      yesImageUrl: null,
      noImageUrl: null,
    },
  },
];

/**
 * Each price is a tenth of its side's percent: 58 gives 5.8 for yes and, from the other 42, 4.2
 * for no. The ids must differ, as the list takes them for keys. statusLabel holds a text key here,
 * where the featured market has the plain word; formatMarketStatusLabel takes both.
 */
export const HOME_TOP_MARKETS: TopMarketItem[] = [
  {
    emoji: '⚽',
    market: {
      id: 'preview-goals',
      kind: 'sports',
      category: 'Football',
      tag: 'Goals',
      title: 'Will there be more than two goals?',
      status: 'live',
      statusLabel: 'common.live',
      apiStatus: 'live',
      yes: 58,
      yesPrice: 5.8,
      noPrice: 4.2,
      volume: '₹3.1L',
      trades: 964,
    },
  },
  {
    emoji: '₿',
    market: {
      id: 'preview-bitcoin',
      kind: 'crypto',
      category: 'Crypto',
      tag: 'Daily',
      title: 'Will BTC close above $90,000 today?',
      status: 'open',
      statusLabel: 'common.open',
      apiStatus: 'open',
      yes: 41,
      yesPrice: 4.1,
      noPrice: 5.9,
      volume: '₹12.4L',
      trades: 5_120,
      asset: { ticker: 'BTC', color: '#F7931A' },
    },
  },
  {
    emoji: '🏛️',
    market: {
      id: 'preview-session',
      kind: 'event',
      category: 'Politics',
      tag: 'Parliament',
      title: 'Will the bill pass this session?',
      status: 'open',
      statusLabel: 'common.open',
      apiStatus: 'open',
      yes: 73,
      yesPrice: 7.3,
      noPrice: 2.7,
      volume: '₹45K',
      trades: 128,
    },
  },
];
