/*
 * Trades NO in Hindi and in Gujarati and checks that each sentence naming the side puts its word
 * in quotation marks. The test runs once per locale in TEXTS: the chosen market gets an order on
 * the server first, then the page buys, sells and, once the market is settled, shows the win in
 * the portfolio.
 */
import { openApp, test } from './openApp';
import { signedIn } from './signedIn';

/** Beside a verb the bare word for NO reads as "not": "don't sell", "no purchase". */
const TEXTS = {
  hi: {
    no: /^नहीं ₹/,
    trade: 'ट्रेड करें',
    placed: 'ऑर्डर लग गया (“नहीं”)।',
    bought: 'खरीद “नहीं”',
    sellTab: 'बेचें',
    sell: '“नहीं” शेयर बेचें',
    won: 'विजेता “नहीं” · “नहीं”',
  },
  gu: {
    no: /^ના ₹/,
    trade: 'ટ્રેડ કરો',
    placed: 'ઑર્ડર મુકાયો (“ના”).',
    bought: 'ખરીદી “ના”',
    sellTab: 'વેચો',
    sell: '“ના” શેર વેચો',
    won: 'વિજેતા “ના” · “ના”',
  },
};

for (const [locale, texts] of Object.entries(TEXTS)) {
  test(`who trades NO reads what he does, and not its opposite: ${locale}`, async ({ page, servers }) => {
    const account = await signedIn(page, servers, '+919000000821');
    // A market whose YES side is labelled plainly “Yes” and whose title has no “ vs ”, so that the
    // sides are called by the bare words under test and not by names of their own.
    const market = [...servers.world.openMarkets()].find(
      ({ labels, title }) => labels.yes === 'Yes' && !/ vs /.test(title),
    )!;
    servers.world.exchange.place({ account, market, side: 'no', intent: 'buy', price: 990, shares: 20 });
    // This runs before the page's own scripts at each load, so the second openApp gets the same
    // language. The locale is turned into JSON twice, once as a field and once within the whole,
    // as the stored form holds strings of JSON.
    await page.addInitScript((code) => {
      const kept = { locale: JSON.stringify(code), _persist: '{"version":13,"rehydrated":true}' };
      localStorage.setItem('persist:preferences', JSON.stringify(kept));
    }, locale);
    const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });

    await openApp(page, `/market/${market.marketNo}`);
    await button(texts.no).last().click();
    await button(texts.trade).click();
    await page.getByText(texts.placed).waitFor();
    await button(texts.bought).first().waitFor();

    await button(texts.no).last().click();
    await page.getByRole('radio', { name: texts.sellTab }).click();
    await button(texts.sell).click();
    await page.getByText(texts.placed).last().waitFor();

    servers.world.exchange.settle(market, 'no');
    await openApp(page, '/portfolio?tab=closed');
    await page.getByText(texts.won).waitFor();
  });
}
