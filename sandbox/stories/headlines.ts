/*
 * Opens events that consist of little more than a title and dates, and has askOpinion put the
 * markets on them. askHeadlines hands each entry of the table to again as a function, and
 * openHeadline turns the entry's day offsets into timestamps when that function is called. An
 * entry with a list of questions becomes a contest with one winner; one without becomes a single
 * yes-or-no question under the event's own title.
 */
import type { ListedEvent, ListedMarket, World } from '../world';
import { CRICKET_TEAMS } from './cricket/squads';
import { again } from './fixtures';
import { askOpinion } from './opinion';
import { crest } from './teams';
import { faceOf, TENNIS_PLAYERS } from './tennis/players';

const DAY_MS = 24 * 3_600_000;

interface Headline extends Pick<ListedEvent, 'title' | 'eventType' | 'bannerUrl'> {
  /**
   * Counted from the moment the event is opened, so a negative number starts it in the past: -1 is
   * a day ago.
   */
  startsInDays: number;
  endsInDays: number;
  /** The event's own title unless there is one for every candidate. */
  questions?: Pick<ListedMarket, 'title' | 'images' | 'imageUrl'>[];
}

const candidate = (title: string, picture: string) => ({
  title,
  images: { yes: picture, no: null },
  imageUrl: picture,
});

/** As editors write them: a title and questions, without any record of teams, a fixture or a competition. */
const HEADLINES: Headline[] = [
  {
    title: 'Will PM Modi visit Japan?',
    eventType: 'general',
    bannerUrl: '/pictures/banner/general-visit.svg',
    startsInDays: -1,
    endsInDays: 25,
  },
  {
    title: 'USD vs INR above 92?',
    eventType: 'economy',
    bannerUrl: '/pictures/banner/economy-rupee.svg',
    startsInDays: -1,
    endsInDays: 24,
  },
  {
    title: 'Straight sets in the final?',
    eventType: 'tennis',
    bannerUrl: '/pictures/banner/tennis-final.svg',
    startsInDays: 14,
    endsInDays: 15,
  },
  {
    title: 'Australian Open 2027 Winner',
    eventType: 'tennis',
    bannerUrl: '/pictures/banner/tennis-CUP.svg',
    startsInDays: 1,
    endsInDays: 15,
    questions: TENNIS_PLAYERS.slice(0, 6).map((player) =>
      candidate(`Will ${player.name} win?`, faceOf(player)),
    ),
  },
  {
    title: 'IPL 2027 Winner',
    eventType: 'cricket',
    bannerUrl: '/pictures/banner/cricket-CUP.svg',
    startsInDays: 2,
    endsInDays: 60,
    questions: CRICKET_TEAMS.map((team) => candidate(`Will ${team.name} win IPL 2027?`, crest(team))),
  },
];

function openHeadline(world: World, { questions, startsInDays, endsInDays, ...about }: Headline) {
  const now = world.now();
  const event = world.addEvent({
    ...about,
    startsAtMs: now + startsInDays * DAY_MS,
    endsAtMs: now + endsInDays * DAY_MS,
  });
  // Only a missing list falls back to the title; an empty one would leave the event without
  // markets.
  const asked = questions ?? [{ title: about.title }];
  // The candidates start at 0.3, 0.15, 0.1 and so on, which adds up to 0.735 for six players. That
  // need not be 1, since askOpinion scales its draw by the sum of the group.
  return askOpinion(
    world,
    event,
    asked.map((question, at) => ({
      ...question,
      // The favourites come first.
      chance: questions ? 0.3 / (at + 1) : 0.45,
      description: 'Settles on the official announcement.',
      opensAtMs: now - DAY_MS,
      pace: 1,
    })),
    questions !== undefined,
  );
}

export function askHeadlines(world: World) {
  for (const headline of HEADLINES) again(world, () => openHeadline(world, headline));
}
