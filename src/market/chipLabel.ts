import type { DisplayMarket } from './types';

/** With the commas of its groups ("80,000"), or as a decimal; an ordinal ("15th") counts the thing, not its value. */
const NUMBERS = /\d+(?:,\d+)*(?:\.\d+)?(st\b|nd\b|rd\b|th\b)?/gi;

const valuesIn = (title: string) =>
  [...title.matchAll(NUMBERS)].filter(([, ordinal]) => !ordinal).map(([value]) => value);

/** What tells a market from others of its group, whose titles differ by a number: "Over 150 runs?" is 150. */
export const deriveChipLabelFromTitle = (title: string): string => valuesIn(title).at(-1) ?? title;

/** What is left of titles that begin and end with the same words. */
function differingWords(titles: readonly string[]): string[] {
  const texts = titles.map((title) => title.replace(/[?\s]+$/, '').split(/\s+/));
  const shortest = Math.min(...texts.map((words) => words.length));
  const isShared = (at: number) => texts.every((words) => words.at(at) === texts[0]!.at(at));
  let [before, after] = [0, 0];
  while (before < shortest - 1 && isShared(before)) before++;
  while (before + after < shortest - 1 && isShared(-1 - after)) after++;
  return texts.map((words) => words.slice(before, words.length - after).join(' '));
}

const areApart = (labels: readonly string[]) => new Set(labels).size === labels.length;

/**
 * What the markets of a group are called beside each other. "123 runs after 15 overs?" and "141 runs after 15 overs?"
 * would both be 15: then each takes all numbers in which the titles differ, or the words, where they ask the same of two
 * players.
 */
export function groupChipLabels(markets: readonly Pick<DisplayMarket, 'chipLabel' | 'title'>[]): string[] {
  const labels = markets.map(({ chipLabel, title }) => chipLabel?.trim() || deriveChipLabelFromTitle(title));
  if (areApart(labels)) return labels;
  const values = markets.map(({ title }) => valuesIn(title));
  const differs = (at: number) => new Set(values.map((own) => own[at])).size > 1;
  const numbers = values.map(
    (own, market) => own.filter((_, at) => differs(at)).join(' · ') || labels[market]!,
  );
  return areApart(numbers) ? numbers : differingWords(markets.map(({ title }) => title));
}
