/** With the commas of its groups ("80,000"), or as a decimal; an ordinal ("15th") counts the thing, not its value. */
const NUMBERS = /\d+(?:,\d+)*(?:\.\d+)?(st\b|nd\b|rd\b|th\b)?/gi;

/** What tells a market from others of its group, whose titles differ by a number: "Over 150 runs?" is 150. */
export function deriveChipLabelFromTitle(title: string): string {
  const values = [...title.matchAll(NUMBERS)].filter(([, ordinal]) => !ordinal);
  return values.at(-1)?.[0] ?? title;
}
