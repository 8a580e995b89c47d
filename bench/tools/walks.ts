/*
 * Maps the name of an area to a script of taps, scrolls and waits that the given `Hand` carries
 * out. The page's time passes only through the hand, whose taps and steps back each add a second
 * or more. A target that stays out of sight makes the hand throw, which ends the walk there.
 */
import type { Hand } from './hand';

/** What a user does in each area, from the home screen and back to it. */
export const WALKS: Record<string, (hand: Hand) => Promise<void>> = {
  async 'home feed'(hand) {
    // The distances add up to 0, so the categories are tapped from the top again.
    for (const px of [1500, 1500, -3000]) await hand.scroll(px);
    // A plain string must equal the button's whole name, while the patterns in other walks match a
    // part of it.
    for (const category of ['Cricket', 'Bitcoin', 'Weather', 'Hot', 'All']) await hand.tap(category);
  },
  async event(hand) {
    await hand.tap(/ vs .*Live/);
    await hand.wait(5000);
    for (const px of [1500, -1500]) await hand.scroll(px);
    await hand.back();
  },
  async market(hand) {
    await hand.tap(/^Will .* chance/);
    await hand.wait(5000);
    await hand.back();
  },
  async order(hand) {
    // Takes the first price button that isn't disabled, so a market closed to orders is passed
    // over.
    await hand.tap(hand.priceButton());
    await hand.tap(hand.page.getByRole('radio', { name: 'Market', exact: true }));
    await hand.tap('+₹50');
    await hand.tap('Trade');
    await hand.tap(hand.page.getByText('View order'));
    await hand.back();
  },
  async portfolio(hand) {
    await hand.tap('Portfolio');
    for (const px of [1500, -1500]) await hand.scroll(px);
    await hand.tap(hand.page.getByRole('tab', { name: 'Closed' }));
    await hand.tap(hand.page.getByRole('tab', { name: 'Positions' }));
    await hand.tap('Explore');
  },
  async activity(hand) {
    await hand.tap('Me');
    await hand.tap(/^Transaction history/);
    await hand.scroll(1500);
    await hand.back();
    await hand.tap('Explore');
  },
  async settings(hand) {
    await hand.tap('Me');
    await hand.tap(/^Settings/);
    await hand.back();
    await hand.tap('Explore');
  },
  async search(hand) {
    await hand.tap(hand.page.getByRole('search', { name: 'Search markets' }));
    await hand.type(hand.page.getByPlaceholder('Search markets, events…'), 'rain');
    await hand.tap(/^Will it rain/);
    // Two steps back: the first leaves the market, the second the search.
    await hand.back();
    await hand.back();
  },
  async notifications(hand) {
    await hand.tap('Notifications');
    await hand.scroll(1000);
    await hand.back();
  },
  async 'leaderboard and a profile'(hand) {
    await hand.tap('Ranks');
    // The `$` keeps out places such as #20, which also begin with #2.
    await hand.tap(/#2$/);
    await hand.back();
    await hand.tap('Explore');
  },
  async wallet(hand) {
    await hand.tap(/^Open wallet/);
    // The keyboard is used directly here, which moves no clock, so the wait has to follow by hand.
    await hand.page.keyboard.press('Escape');
    await hand.wait(1000);
  },
  async games(hand) {
    await hand.tap('Tavelle');
    for (const game of [/^Coin Toss/, /^Crash/]) {
      await hand.tap(game);
      // Ten seconds on both clocks, in 20 steps of 500 ms, let the game run on before the page is
      // left.
      await hand.wait(10_000);
      await hand.back();
    }
    await hand.tap('Explore');
  },
  async fantasy(hand) {
    await hand.tap('Me');
    await hand.tap(/^Fantasy/);
    await hand.tap(/ vs .* contests$/);
    await hand.back();
    await hand.tap('Leaderboard');
    await hand.tap('Account');
    await hand.tap(/^Opinion/);
    await hand.tap('Explore');
  },
};
