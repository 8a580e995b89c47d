/** Looks at screens as readers and keyboards meet them. */
import type { Page } from '@playwright/test';
import type { AxeResults, run } from 'axe-core';

import { expect, openApp } from './openApp';

export interface Place {
  at: string;
  /** What is pressed there, one after the other: the beginnings of the controls' names. */
  press?: readonly string[];
  /** The sheet or dialog that then stands open. */
  opens?: string;
}

function control(page: Page, name: string) {
  const [button, ...others] = (['button', 'link', 'tab', 'radio', 'switch'] as const).map((role) =>
    page.getByRole(role, { name: new RegExp(`^${name}`, 'i') }),
  );
  return others.reduce((any, one) => any.or(one), button!).first();
}

export async function go(page: Page, { at, press = [], opens }: Place) {
  await openApp(page, at);
  await expect(page.getByText('Predict', { exact: true })).toHaveCount(0); // the splash
  for (const name of press) await control(page, name).click();
  if (opens) await expect(page.getByRole('dialog', { name: opens })).toBeInViewport({ ratio: 0.5 });
}

/** Languages and past rounds have names, whatever short signs are drawn for them. */
const SIGNS = ['English', 'Hindi', 'Gujarati', 'Last rolls, View all', 'Last drops, View all'].map(
  (name) => `button[aria-label="${name}"]`,
);

interface Options {
  /** Controls may be read out as whole sentences, in other words than those drawn on them. */
  sentences?: boolean;
}

/** What stands in a reader's or a keyboard's way. Colours are the design's affair. */
async function faultsOf(page: Page, { sentences }: Options): Promise<string[]> {
  const { violations } = await page.evaluate<AxeResults, [string[], boolean]>(
    ([exclude, namesAreTexts]) =>
      (globalThis as unknown as { axe: { run: typeof run } }).axe.run(
        { exclude },
        {
          resultTypes: ['violations'],
          rules: {
            'color-contrast': { enabled: false },
            'label-content-name-mismatch': { enabled: namesAreTexts },
          },
        },
      ),
    [SIGNS, !sentences],
  );
  return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
}

/** Comes before the first look, and before the user signs in. */
export async function prepareLook(page: Page) {
  await page.addInitScript({ path: require.resolve('axe-core/axe.min.js') });
  await go(page, { at: '/design-system', press: ['Auto mode'] }); // from here on the app follows the browser
}

/** Looks at each place in light and in dark. */
export async function look(page: Page, places: readonly Place[], options: Options = {}) {
  const found: Record<string, string[]> = {};
  for (const place of places) {
    await go(page, place);
    for (const colorScheme of ['light', 'dark'] as const) {
      await page.emulateMedia({ colorScheme });
      const faults = await faultsOf(page, options);
      if (faults.length > 0) found[`${JSON.stringify(place)} in ${colorScheme}`] = faults;
    }
  }
  expect(found).toEqual({});
}
