/*
 * Turns a posted order into a call on a football match. The handler finds the match, picks the
 * action from a table by the order's name, and answers with the match's live state if the action
 * reports success.
 */
import type { Controls } from '../control';
import { notFound, Refusal } from '../refusal';
import type { Part, Side } from '../stories/football/game';
import type { FootballMatch } from '../stories/football/match';

interface Order {
  do: 'goal' | 'redCard' | 'review' | 'delay' | 'injuryTime' | 'cancel' | 'jump';
  team?: Side;
  minutes?: number;
  to?: Part;
}

/**
 * A false result means the match did not take the order. Omitted fields have defaults: a goal goes
 * to the home side, a delay lasts 15 minutes, a jump leads to the end.
 */
const ORDERS: Record<Order['do'], (match: FootballMatch, order: Order) => boolean> = {
  goal: (match, { team = 'home' }) => match.scoreGoal(team),
  redCard: (match, { team = 'home' }) => match.sendOff(team),
  review: (match) => match.review(),
  delay: (match, { minutes = 15 }) => match.delay(minutes),
  injuryTime: (match, { minutes = 4 }) => match.playInjuryTime(minutes),
  cancel: (match) => match.cancel(),
  jump: (match, { to = 'over' }) => match.jumpTo(to),
};

export const controls: Controls = {
  help: {
    'POST football/{eventNo}':
      '{ do: "goal" | "redCard", team?: "home" | "away" } | { do: "delay" | "injuryTime", minutes? } | { do: "review" | "cancel" } | { do: "jump", to: "firstHalf" | "halfTime" | "secondHalf" | "extraTime" | "shootOut" | "over" }',
  },
  flags: { footballStream: 'false: the live channel refuses' },
  area(app, { world }) {
    app.post<{ Params: { eventNo: string }; Body: Order }>('/football/:eventNo', ({ params, body }) => {
      // Matches are kept under the event number with an f before it: event 12 is f12.
      const match = world.footballMatches.get(`f${params.eventNo}`);
      if (!match) throw notFound('Match');
      // The optional call turns an unknown order into undefined, which ends in the same refusal.
      if (!ORDERS[body.do]?.(match, body)) throw new Refusal(409, 'Not at this point of the match.');
      return match.live();
    });
  },
};
