import { total } from '../book';
import type { Random } from '../random';
import type { ListedEvent, ListedMarket, World } from '../world';

/** An opinion that wanders without a reason one could see, a little every minute. */
class Opinion {
  private seenAtMs: number;

  constructor(
    private readonly random: Random,
    public chance: number,
    now: number,
    private readonly restlessness = 0.06,
  ) {
    this.seenAtMs = now;
  }

  at(now: number): number {
    const hours = (now - this.seenAtMs) / 3_600_000;
    if (hours > 0.01) {
      const room = 4 * this.chance * (1 - this.chance);
      this.chance += this.random.normal() * this.restlessness * Math.sqrt(Math.min(hours, 24)) * room;
      this.chance = Math.min(0.99, Math.max(0.01, this.chance));
      this.seenAtMs = now;
    }
    return this.chance;
  }

  /** What comes true, as often as people thought it would. */
  resolve = () => (this.random.next() < this.chance ? 'yes' : 'no');
}

type Question = Pick<ListedMarket, 'title' | 'chance' | 'description'> & Partial<ListedMarket>;

/** Markets that nothing drives but opinion. With `onlyOneWins` the whole event is about one winner. */
export function askOpinion(world: World, event: ListedEvent, questions: Question[], onlyOneWins = false) {
  const markets: { market: ListedMarket; opinion: Opinion; rivals: string | null }[] = [];
  const draw = world.random.fork(`winners of ${event.eventNo}`);
  const winners = new Map<string, ListedMarket>();
  /** Of a group, such as the teams of a cup, only one comes true. */
  const winnerOf = (rivals: string) => {
    if (!winners.has(rivals)) {
      const group = markets.filter((one) => one.rivals === rivals).map(({ market }) => market);
      let luck = draw.next() * total(group.map(({ chance }) => chance));
      const winner = group.find(({ chance }) => (luck -= chance) < 0) ?? group.at(-1)!;
      winners.set(rivals, winner);
    }
    return winners.get(rivals);
  };
  for (const question of questions) {
    const opinion = new Opinion(
      world.random.fork(`${event.eventNo} ${question.title}`),
      question.chance,
      world.now(),
    );
    const { groupKey = null } = question;
    const rivals = onlyOneWins ? event.eventNo : groupKey;
    const market: ListedMarket | null = world.addMarket(event, {
      closesAtMs: event.endsAtMs,
      opensAtMs: event.startsAtMs,
      result: rivals ? () => (winnerOf(rivals) === market ? 'yes' : 'no') : opinion.resolve,
      ...question,
    });
    if (market) markets.push({ market, opinion, rivals });
  }
  world.tell({
    step: (now) => markets.forEach(({ market, opinion }) => (market.chance = opinion.at(now))),
    isOver: () => event.status === 'settled',
  });
  return event;
}
