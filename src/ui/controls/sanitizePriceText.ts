/** What a price field keeps of what was typed: at most two decimals and nothing above `max`. */
export function sanitizePriceText(typed: string, max: number, previous: string): string {
  const [whole = '', ...decimals] = typed.replace(/[^\d.]/g, '').split('.');
  const point = decimals.length > 0 ? '.' : '';
  const text = whole.replace(/^0+(?=\d)/, '') + point + decimals.join('').slice(0, 2);
  if (text === '' || text === '.') return text;
  return Number(text) <= max ? text : previous;
}
