import type { ReactNode } from 'react';
import type { SharedValue } from 'react-native-reanimated';

import type { FootballFuture } from '@/features/sports/matches/footballFuture';
import type { FootballMatch } from '@/features/sports/matches/footballMatch';
import type { TennisMatch } from '@/features/sports/matches/tennisMatch';
import type { DisplayMarket, TradeSide } from '@/market/types';
import type { CardMarket } from '@/ui/cards/feedCard';

import { CRICKET_EVENT } from './cricket/cricketEvent';
import type { EventKind } from './eventKind';
import { footballEvent, footballFutureEvent } from './football/footballEvent';
import type { FeaturedMarket, TeamImages } from './header/EventDetailCollapsingHeader';
import type { EventDetailHeroView } from './header/heroView';
import type { FootballTab, SportTabs, TennisTab } from './list/sportTabs';
import type { EventListItem } from './list/useEventMarketItems';
import { TENNIS_EVENT } from './tennis/tennisEvent';
import type { EventData } from './useEventDetail';
import { WEATHER_EVENT } from './weather/weatherEvent';
import { YOUTUBE_EVENT } from './youtube/youtubeEvent';

/** What an event's screen knows, for the parts that only one kind of event has. */
export interface EventPage {
  event: EventData;
  view: EventDetailHeroView;
  /** With the latest of its live channel. */
  football: FootballMatch | null;
  future: FootballFuture | null;
  tennis: TennisMatch | null;
  footballTabs: SportTabs<FootballTab>;
  tennisTabs: SportTabs<TennisTab>;
  /** The editors' choice, else the first market. */
  featuredMarket: FeaturedMarket | null;
  teamImages: TeamImages | null;
  /** "T20" and the like. */
  matchFormat: string | null;
  /** All markets in the order of the screen. */
  markets: readonly CardMarket[];
  marketsTotal: number;
  /** When the event was fetched, in epoch milliseconds. */
  fetchedAt: number | null;
  scrollY: SharedValue<number>;
  /** Where the markets begin below the hero. */
  marketsTop: SharedValue<number>;
  /** Written by a hero with a score card: where that ends. */
  scoreCardBottom: SharedValue<number>;
  onBack: () => void;
  onViewMarkets: () => void;
  onOpen: (market: DisplayMarket) => void;
  onTrade: (market: DisplayMarket, side: TradeSide) => void;
}

type Part = (page: EventPage) => ReactNode;

export interface EventHero {
  /** Scrolls away with the page. */
  hero: Part;
  /** Behind the hero and, unless `overlay` says otherwise, under the status bar. A colour value. */
  color: string;
  /** Lies over the page in place of the colour under the status bar. */
  overlay?: Part;
  /** Between the hero and the markets. */
  tabs?: Part;
  /** In place of the markets; null shows them. */
  panel?: Part;
  /** In place of the usual card of a market that stands alone. */
  card?: (market: CardMarket, page: EventPage) => ReactNode;
  sortMarkets?: (items: readonly EventListItem[]) => EventListItem[];
}

/** Which kinds of events have a hero of their own; the others have the general header. */
export const EVENT_HEROES: Partial<Record<EventKind, EventHero>> = {
  cricket: CRICKET_EVENT,
  youtube: YOUTUBE_EVENT,
  weather: WEATHER_EVENT,
  football: footballEvent,
  tennis: TENNIS_EVENT,
  footballFuture: footballFutureEvent,
};
