/** In what texts differ that ask the same of different numbers, teams or days. */

const UNIT = '(?:k|m|bn|l|cr|lakh|crore|million|billion|am|pm)\\b|लाख|करोड़|हज़ार|લાખ|કરોડ|હજાર';
const VALUE = `\\d+(?:,\\d+)*(?:\\.\\d+)?(?:\\s?(?:${UNIT}))?`;
/**
 * With its sign, the commas of its groups ("80,000"), the other end of a range, score or time ("100-120", "6:30 pm") and
 * what multiplies it ("500K"). An ordinal ("15th") counts the thing, not its value, and the line in "U-19" is no minus.
 */
const NUMBERS = new RegExp(`(?:\\p{L}-)?([+−–-]?${VALUE}(?:[-–:/]${VALUE})*(?:(st|nd|rd|th)\\b)?)`, 'giu');

export const valuesIn = (text: string): string[] =>
  [...text.matchAll(NUMBERS)].flatMap(([, value = '', ordinal]) => (ordinal ? [] : value));

/** What is left of texts that begin and end with the same words. */
function differingWords(texts: readonly string[]): string[] {
  const all = texts.map((text) => text.replace(/[?\s]+$/, '').split(/\s+/));
  const shortest = Math.min(...all.map((words) => words.length));
  const isShared = (at: number) => all.every((words) => words.at(at) === all[0]!.at(at));
  let [before, after] = [0, 0];
  while (before < shortest - 1 && isShared(before)) before++;
  while (before + after < shortest - 1 && isShared(-1 - after)) after++;
  return all.map((words) => words.slice(before, words.length - after).join(' '));
}

const withoutValues = (text: string) =>
  valuesIn(text).reduce((rest, value) => rest.replace(value, '#'), text);

/** The bare numbers where nothing else differs, else the words with the numbers among them. Empty for equal texts. */
export function differencesOf(texts: readonly string[]): string[] {
  if (new Set(texts).size < 2) return texts.map(() => '');
  if (new Set(texts.map(withoutValues)).size > 1) return differingWords(texts);
  const values = texts.map(valuesIn);
  const differs = (at: number) => new Set(values.map((own) => own[at])).size > 1;
  return values.map((own) => own.filter((_, at) => differs(at)).join(' · '));
}
