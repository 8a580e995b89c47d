/*
 * Follows the cricket page through live scores, a bet, a search, flips between pages and a failed
 * download of its code. The sandbox's match objects serve as source and yardstick: a test bowls a
 * ball on one and expects the card to show the score read from it. The number of streams open on a
 * match tells whether the page is listening to it.
 */
import type { Page } from '@playwright/test';

import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * Searching inside this page keeps buttons of other home pages out of the result.
 */
const pageOf = (page: Page) => page.getByTestId('page-cricket');

test('from the chip to the live matches, and from a ball to a bet on the result', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000411');
  const match = servers.world.cricket.inPlay[0]!;
  const [home, away] = match.teams;
  await openApp(page);
  await button(page, 'Cricket').click();
  const chips = pageOf(page);
  await expect(chips.getByRole('button', { name: 'Live', exact: true })).toHaveAttribute(
    'aria-pressed',
    'true',
  );

  const card = chips.getByRole('button', { name: new RegExp(`${home.name}.*${away.name}`) }).first();
  // A function, because the score has to be read again after each ball.
  const runs = () => `${match.scorecard.current.runs}/${match.scorecard.current.wickets}`;
  await expect(card).toContainText(runs());
  // The ball may be bowled only once the card listens. After that the handler below leaves list
  // requests unanswered, so a new list cannot bring the score.
  await expect.poll(() => match.streams.size).toBe(1);
  await page.route('**/v1/events?*', () => {}); // the stream alone tells the score
  match.bowl('six');
  await expect(card).toContainText(runs());

  await chips.getByRole('button', { name: new RegExp(`^${away.name} to win, ₹`) }).click();
  await button(page, 'Trade').click();
  await page.getByText(/^Order placed/).waitFor();
  const [order] = account.orders;
  // A team may stand on either side of a market, so the label of the side bought is compared, not
  // "yes" or "no".
  const { event, labels } = servers.world.market(order!.market.marketNo);
  expect([event.eventNo, labels[order!.side]]).toEqual([match.event.eventNo, away.name]);
});

test('a search looks through all matches, and twenty live ones hold no more streams than are seen', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000412');
  const { cricket, cricketMatches } = servers.world;
  cricket.crowd(20);
  await openApp(page, '/cricket');
  const list = pageOf(page);
  const streams = () => [...cricketMatches.values()].filter((match) => match.streams.size > 0).length;
  // More than one stream must be open first, or the upper limit below would also hold for a page
  // that has not yet subscribed to anything.
  await expect.poll(streams).toBeGreaterThan(1);
  await expect(list.getByText(' vs ').first()).toBeVisible();
  expect(streams()).toBeLessThan(6);

  // An upcoming match shows that the search reaches beyond the live ones.
  const later = [...cricketMatches.values()].find(({ event }) => event.status === 'upcoming')!;
  await list.getByRole('button', { name: 'Search teams' }).click();
  await list.getByTestId('feed-team-search').fill(later.teams[0].name);
  await list.getByTestId('feed-team-search').press('Enter');
  await expect(list.getByText(later.event.title).first()).toBeVisible();
  await list.getByTestId('feed-team-search').fill('nobody');
  await list.getByText('No matches for “nobody”').waitFor();
  await list.getByRole('button', { name: 'Close search' }).click();
  await expect(list.getByText('No matches for “nobody”')).toHaveCount(0);
});

test('whoever flips between pages asks for the lists again, and for nothing of a single card', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000414');
  const ofCards: string[] = [];
  page.on('request', (request) => {
    // Matches requests for a single event or market, such as `/markets/12` or `?eventNo=12`, but
    // not the list at `/v1/events?`.
    if (/[?&]eventNo=|\/(events|markets)\/\d/.test(request.url())) ofCards.push(request.url());
  });
  await openApp(page);
  const flip = async () => {
    // Listening starts before the press so that a quick answer is not missed. A flip that asked
    // for no list would time out here.
    const answer = page.waitForResponse(/\/v1\/events\?.*cricketLive/);
    await button(page, 'Cricket').click();
    await answer;
    await pageOf(page)
      .getByRole('button', { name: /^Draw, ₹/ })
      .first()
      .waitFor();
    await button(page, 'All').click();
    await page.getByTestId('page-all').getByText(' vs ').first().waitFor();
  };
  await flip();
  // The first flip must have asked for cards, which proves that the pattern catches them.
  // `splice(0)` also empties the list, so the second flip is counted alone.
  expect(ofCards.splice(0)).not.toEqual([]);
  await page.clock.fastForward(60_000);
  await flip();
  expect(ofCards).toEqual([]);
});

test('the page comes as soon as the line is back', async ({ page, servers, allowed }) => {
  await signedIn(page, servers, '+919000000413');
  const code = /CricketFeedPage-/;
  allowed.push(code);
  // Only the first two downloads fail; a third one goes through.
  await page.route(code, (route) => route.abort(), { times: 2 });
  await openApp(page, '/cricket');
  await pageOf(page).getByText('LIVE').first().waitFor();
});
