const NUMBER = /\d+(?:\.\d+)?/g;
const ORDINAL_END = /^(?:st|nd|rd|th)\b/i;

/** What tells the markets of a group apart: the last number in the title that is no ordinal, else the whole title. */
export function deriveChipLabelFromTitle(title: string): string {
  const numbers = [...title.matchAll(NUMBER)].filter(
    ({ 0: text, index }) => !ORDINAL_END.test(title.slice(index + text.length)),
  );
  return numbers.at(-1)?.[0] ?? title;
}
