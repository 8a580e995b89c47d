/*
 * Simulates a bitcoin price as a random walk and keeps markets running on where it will stand at
 * set closing times. The constructor invents a history that ends at the present price and opens
 * the first events; after that, step moves the price, logs it by the minute, updates the chances
 * of the markets and replaces events that have ended. Markets settle from the same minute log that
 * between reads for charts. The log has no times of its own: its last entry belongs to lastMinute,
 * so the two must change together.
 */
import type { Random } from '../random';
import type { ListedMarket, Story, World } from '../world';
import { chanceAbove } from './chance';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;
/** How much the price moves within a minute, as a part of it. */
const UNREST = 0.0007;
/**
 * 64,800 minutes. step lets the log grow by one more day before it cuts that day off.
 */
const KEPT_MINUTES = 45 * 24 * 60;

/**
 * step is the distance between price targets in dollars. lasts also sets the closing times, which
 * fall on its multiples. Names must differ, because running is keyed by them.
 */
const FRAMES = [
  { type: '15_min', name: '15 minutes', lasts: 15 * MINUTE_MS, step: 50, pace: 20 },
  { type: 'hourly', name: 'this hour', lasts: HOUR_MS, step: 100, pace: 14 },
  { type: 'daily', name: 'today', lasts: DAY_MS, step: 500, pace: 8 },
  { type: 'weekly', name: 'this week', lasts: 7 * DAY_MS, step: 1500, pace: 4 },
  { type: 'monthly', name: 'this month', lasts: 30 * DAY_MS, step: 4000, pace: 3 },
  { type: 'annual', name: 'this year', lasts: 358 * DAY_MS, step: 15_000, pace: 2 },
  { type: 'one_time', name: 'after the next halving', lasts: 45 * DAY_MS, step: 6000, pace: 2 },
  // The editors forgot to say how long this one runs.
  { type: null, name: 'when the budget is read', lasts: 25 * DAY_MS, step: 3000, pace: 2 },
] as const;

/** The bitcoin price, minute by minute for the past weeks and second by second from now on, and markets on it. */
export class Bitcoin implements Story {
  price: number;
  /** Closing price of each minute up to now. */
  private readonly minutes: number[] = [];
  private readonly random: Random;
  private lastMinute: number;
  private seenAtMs: number;
  private readonly running = new Map<string, number>();
  private readonly questions: { market: ListedMarket; target: number }[] = [];
  private isHeld = false;

  constructor(private readonly world: World) {
    this.random = world.random.fork('bitcoin');
    this.price = 96_480;
    this.seenAtMs = world.now();
    this.lastMinute = Math.floor(this.seenAtMs / MINUTE_MS);
    // Walks backwards from the present price, newest first. The reversal below puts the oldest
    // minute first and leaves the present price at the end, where lastMinute expects it.
    for (let price = this.price, i = 0; i < KEPT_MINUTES; i += 1) {
      this.minutes.push(price);
      price *= 1 + this.random.normal() * UNREST;
    }
    this.minutes.reverse();
    this.ask(this.seenAtMs);
  }

  /** Keeps the price at one figure, until it may move again. */
  hold(price: number | null) {
    // null releases the price from where it stands. The chances of the markets follow at the next
    // step.
    this.isHeld = price !== null;
    this.price = price ?? this.price;
  }

  /** As the exchange quotes it. */
  get lastPrice() {
    return quoted(this.price);
  }

  step(now: number) {
    const minutes = (now - this.seenAtMs) / MINUTE_MS;
    if (minutes <= 0) return;
    // Random moves add up with the square root of time: four minutes spread twice as far as one,
    // 0.0014 of the price instead of 0.0007. This makes the unrest independent of how often step
    // is called.
    if (!this.isHeld) this.price *= 1 + this.random.normal() * UNREST * Math.sqrt(minutes);
    // Moves on even while the price is held, so that the release does not make up for the held
    // time in one jump.
    this.seenAtMs = now;
    // Minutes that were skipped between two steps all get the present price, which keeps the log
    // without gaps.
    for (; this.lastMinute < Math.floor(now / MINUTE_MS); this.lastMinute += 1) this.minutes.push(this.price);
    // Cutting whole days spares a shift of the array at every minute. between works out the first
    // minute from the length, so nothing else needs adjusting.
    if (this.minutes.length > KEPT_MINUTES + 1440) this.minutes.splice(0, 1440);
    for (const { market, target } of this.questions)
      market.chance = this.chanceOf(target, market.closesAtMs - now);
    this.ask(now);
  }

  /** Prices between two moments, one every so many minutes. */
  between(fromMs: number, toMs: number, everyMinutes: number) {
    const ticks: number[] = [];
    const close: number[] = [];
    // The minute that index 0 stands for. The range asked for is cut to what the log holds, and
    // one that lies outside gives two empty lists. everyMinutes must be above 0, or the loop would
    // not end.
    const first = this.lastMinute - this.minutes.length + 1;
    const end = Math.min(Math.floor(toMs / MINUTE_MS), this.lastMinute);
    for (
      let minute = Math.max(first, Math.floor(fromMs / MINUTE_MS));
      minute <= end;
      minute += everyMinutes
    ) {
      ticks.push(minute * MINUTE_MS);
      close.push(quoted(this.minutes[minute - first]!));
    }
    return { ticks, close };
  }

  private chanceOf(target: number, leftMs: number) {
    // The floor of 0.02 minutes keeps the root valid and the spread above 0 at and after closing.
    // With 15 minutes left at 96,480 the spread is about 262, which gives a target of 96,500 a
    // chance of about 0.47.
    const spread = this.price * UNREST * Math.sqrt(Math.max(0.02, leftMs / MINUTE_MS));
    return chanceAbove(this.price, target, spread);
  }

  /** Opens the next event of every frame whose last one has ended. */
  private ask(now: number) {
    for (const frame of FRAMES) {
      if ((this.running.get(frame.name) ?? 0) > now) continue;
      // The next multiple of the frame's length: at 10:07 UTC the 15-minute frame closes at 10:15,
      // and at exactly 10:15 it closes at 10:30.
      const closesAtMs = (Math.floor(now / frame.lasts) + 1) * frame.lasts;
      this.running.set(frame.name, closesAtMs);
      this.open(frame, closesAtMs, now);
    }
    const isOpen = ({ market }: { market: ListedMarket }) => market.status === 'open';
    // Replaces the contents in place, since the field is readonly. Markets dropped here get no
    // more chance updates.
    if (this.questions.length > 60) this.questions.splice(0, Infinity, ...this.questions.filter(isOpen));
  }

  private open({ type, name, lasts, step, pace }: (typeof FRAMES)[number], closesAtMs: number, now: number) {
    const opensAtMs = closesAtMs - lasts;
    const event = this.world.addEvent({
      title: `Bitcoin price ${name}`,
      eventType: 'bitcoin',
      tags: ['bitcoin', 'crypto'],
      startsAtMs: opensAtMs,
      endsAtMs: closesAtMs,
      bannerUrl: '/pictures/banner/bitcoin-BTC.svg',
      hotTagSlugs: type === 'hourly' ? ['trending'] : [],
      homeCardStyle: type === 'daily' ? 'gauge' : 'auto',
      metadata: { ...(type && { type }), asset: 'BTC' },
    });
    // Rounds to the frame's grid: 96,480 with a step of 500 gives 96,500, so the targets are
    // 96,000, 96,500 and 97,000.
    const middle = Math.round(this.price / step) * step;
    const when = formatWhen(closesAtMs, lasts);
    const targets = type ? [middle - step, middle, middle + step] : [middle];
    for (const target of targets) {
      const market = this.world.addMarket(event, {
        title: `${when}, will Bitcoin be priced at ${target} or above?`,
        chance: this.chanceOf(target, closesAtMs - now),
        closesAtMs,
        opensAtMs,
        settlesAtMs: closesAtMs + 15_000,
        // Reads the logged price of the closing minute, so a later answer is the same while the
        // log keeps that minute. Until it is logged, the current quote stands in.
        result: () =>
          (this.between(closesAtMs, closesAtMs, 1).close[0] ?? this.lastPrice) >= target ? 'yes' : 'no',
        description: `Settles on the last traded price of BTC-PERPETUAL in US dollars at the closing time. Exactly ${target} counts as yes.`,
        source: 'BTC-PERPETUAL, last traded price',
        groupKey: `above_${event.eventNo}`,
        groupTitle: `Bitcoin price: ${when}`,
        imageUrl: '/pictures/badge/BTC-F7931A.svg',
        pace,
      });
      if (market) this.questions.push({ market, target });
    }
  }
}

/** In steps of half a dollar. */
const quoted = (price: number) => Math.round(price * 2) / 2;

function formatWhen(atMs: number, lasts: number) {
  const inIndia = (options: Intl.DateTimeFormatOptions) =>
    new Date(atMs).toLocaleString('en-IN', { timeZone: 'Asia/Kolkata', ...options });
  // Frames shorter than a day are told apart by their closing time, longer ones by the date, both
  // as read in India.
  if (lasts < DAY_MS) return `At ${inIndia({ hour: 'numeric', minute: '2-digit' })}`;
  return `On ${inIndia({ day: 'numeric', month: 'long' })}`;
}
