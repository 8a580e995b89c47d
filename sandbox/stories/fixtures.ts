import type { ListedEvent, Story, World } from '../world';

/** Keeps matches coming: whenever the next one is due to be announced, it is. */
export class Fixtures implements Story {
  private lastStartMs: number;
  private readonly matches: Story[];

  constructor(
    private readonly announce: (startsAtMs: number) => Story,
    private readonly everyMs: number,
    starts: number[],
  ) {
    this.matches = starts.map(announce);
    this.lastStartMs = starts[starts.length - 2]!;
  }

  step(now: number) {
    for (const match of this.matches) match.step(now);
    if (this.lastStartMs > now) return;
    this.lastStartMs = now + this.everyMs;
    this.matches.splice(0, Infinity, ...this.matches.filter((match) => !match.isOver?.()));
    this.matches.push(this.announce(this.lastStartMs));
  }
}

/** Who meets whom: everybody plays everybody, and nobody twice in a round. */
export function pairUp<T>(players: readonly T[]): () => [T, T] {
  const [first, ...others] = players;
  let match = 0;
  return () => {
    if (match === Math.floor(players.length / 2)) {
      match = 0;
      others.unshift(others.pop()!);
    }
    const ring = [first!, ...others];
    match += 1;
    return [ring[match - 1]!, ring[ring.length - match]!];
  };
}

/** What takes days begins anew when it is over, so that servers that run for long never run dry. */
export function again(world: World, open: () => ListedEvent) {
  let event = open();
  world.tell({
    step() {
      if (event.status === 'settled') event = open();
    },
  });
}
