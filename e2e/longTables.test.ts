/*
 * Checks that casino tables keep a result to themselves until their playfield has shown it, and
 * that a missing result holds up no round. `sitDown` brings the servers into a fresh round and
 * opens the table. `stopAt` then freezes the page's clock, and from there `live` moves servers and
 * page on together. During that time an observer in the page notes what can be read, and the time
 * of its first change is held against the length of the show.
 */
import type { Page } from '@playwright/test';

import type { Servers } from '../sandbox/servers';
import { chickenRunMs } from '../src/features/casino/chicken/road';
import { planFlight } from '../src/features/casino/crash/flight';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/** The results of the three games whose playfield needs seconds to tell them. */
interface Result {
  roundNo: string;
  chickenLanes: number;
  crashMultiplier: number;
}

interface Round {
  roundNo: string;
  opensAt: string;
  closesAt: string;
}

async function roundsOf({ url }: Servers, game: string) {
  const answer = await fetch(`${url}/v1/casino/${game}/round`);
  const { data } = (await answer.json()) as {
    data: { metadata: { currentRound: Round; recent: Result[] } };
  };
  return data.metadata;
}

/** Opens the table soon after one of its rounds has begun, with money to play. */
async function sitDown(page: Page, servers: Servers, game: string) {
  const account = await signedIn(page, servers, '+919000000321');
  const deposit = { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' } as const;
  servers.world.accounts.credit(account, 100_000, deposit);
  const running = await roundsOf(servers, game);
  // Goes to 11 seconds after the running round has closed, by which time another is open. The
  // round has to be asked for again below, as the first answer is out of date by then.
  servers.advance(Date.parse(running.currentRound.closesAt) + 11_000 - servers.now());
  const { currentRound } = await roundsOf(servers, game);
  await openApp(page, `/casino/${game}`);
  await page
    .getByRole('button', { name: /^(Yes|Above),/ })
    .first()
    .waitFor();
  return { account, roundNo: currentRound.roundNo, closesAtMs: Date.parse(currentRound.closesAt) };
}

/** Stops the page's time shortly before that moment. From then on it goes on with the servers', by `live` only. */
async function stopAt(page: Page, servers: Servers, atMs: number) {
  await page.clock.pauseAt(atMs);
  servers.advance(atMs - servers.now());
}

async function live(page: Page, servers: Servers, untilMs: number) {
  while (servers.now() < untilMs) {
    // Small steps let the page react to the servers along the way, and the last is cut to end on
    // the moment asked for: 600 ms are taken as 250, 250 and 100.
    const stepMs = Math.min(250, untilMs - servers.now());
    servers.advance(stepMs);
    await page.clock.fastForward(stepMs);
  }
}

/** Notes, with its time, whatever could give a result away, to eyes or to readers. */
function noteWhatIsTold() {
  const notes: { atMs: number; told: string }[] = [];
  const look = () => {
    const labels = [...document.querySelectorAll('[aria-label]')].map((part) =>
      part.getAttribute('aria-label'),
    );
    const text = `${document.body.innerText} ${labels.join(' ')}`;
    // Three things are noted as one string: words that speak of an outcome, the strip of past
    // results, and the wallet. A payout seen in the balance gives a result away as surely as words
    // do.
    const words = text.match(/\bresult\b|crashed at|round \d+ ·|you (won|lost|got)/gi);
    const strip = document.querySelector<HTMLElement>('[aria-label^="Last "], [aria-label^="Recent "]');
    const money = /Wallet\s+(₹[\d,.]+)/i.exec(text)?.[1];
    notes.push({ atMs: Date.now(), told: JSON.stringify([words, strip?.innerText, money]) });
  };
  // The first look is taken before anything changes, and the later notes are compared with it.
  look();
  new MutationObserver(look).observe(document.body, {
    subtree: true,
    childList: true,
    characterData: true,
    attributeFilter: ['aria-label'],
  });
  Object.assign(globalThis, { notes });
}

// `heldMs` gives the shortest time after closing at which a result may show. For the wheel it is
// 3000 + 2800 + 400 = 6200 ms. The other two take part of it from the app's own functions, so a
// longer run or flight moves the limit along.
for (const { game, heldMs } of [
  { game: 'chicken', heldMs: ({ chickenLanes }: Result) => 3000 + chickenRunMs(chickenLanes, 10) + 400 },
  {
    game: 'crash',
    heldMs: ({ crashMultiplier }: Result) => 1000 + planFlight(crashMultiplier, 6500).durationMs,
  },
  { game: 'wheel', heldMs: () => 3000 + 2800 + 400 },
])
  test(`nothing tells a result of ${game} before its playfield has`, async ({ page, servers }) => {
    const { account, roundNo, closesAtMs } = await sitDown(page, servers, game);
    // One of the two wins, so that money comes back in any case.
    await page
      .getByRole('button', { name: /^(Yes|Above),/ })
      .first()
      .click();
    await page
      .getByRole('button', { name: /^(No|Below),/ })
      .first()
      .click();
    await page.clock.fastForward(3000);
    await expect(page.getByRole('heading', { name: 'Your trades this round' })).toBeVisible();
    // Both orders must be matched before the round closes, or there might be no payout for the
    // wallet to give away.
    await expect.poll(() => account.orders.map(({ matched }) => matched > 0)).toEqual([true, true]);

    await stopAt(page, servers, closesAtMs - 500);
    await live(page, servers, closesAtMs + 500);
    // The notes begin half a second after closing, so that the changes which closing itself brings
    // are not taken for a result.
    await page.evaluate(noteWhatIsTold);
    await live(page, servers, closesAtMs + 9500);
    await expect(page.getByRole('alert')).toContainText(/You (won|lost|got)/);
    const notes = await page.evaluate(
      () => (globalThis as unknown as { notes: { atMs: number; told: string }[] }).notes,
    );
    // The first note that differs from the opening one marks the moment at which something was
    // told.
    const firstTold = notes.find(({ told }) => told !== notes[0]!.told);
    // Only now are the servers asked for the result, which sets how long this round's show had to
    // last.
    const result = (await roundsOf(servers, game)).recent.find((one) => one.roundNo === roundNo)!;
    expect(firstTold!.atMs - closesAtMs).toBeGreaterThanOrEqual(heldMs(result));
  });

test('a flight waits for its result, and a round without one holds nobody up', async ({ page, servers }) => {
  // From here on rounds end without a result, so the crash table has nothing to plan a flight by.
  servers.switches.flags.set('casinoNoResults', true);
  const { closesAtMs } = await sitDown(page, servers, 'crash');
  await stopAt(page, servers, closesAtMs - 500);
  // As soon as nobody waits for it any longer, the flight of the round before might come back.
  for (const afterMs of [4000, 8500, 9500]) {
    await live(page, servers, closesAtMs + afterMs);
    await expect(page.getByText('Preparing launch…')).toBeVisible();
  }
  // By now the next round is open, and the table must take orders again although the last result
  // never came.
  await live(page, servers, closesAtMs + 11_500);
  await expect(page.getByRole('button', { name: /^Above,/ })).toBeEnabled();
});
