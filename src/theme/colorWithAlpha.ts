/** A colour of the theme, "#0B0E14" or "#abc", made translucent. */
export function colorWithAlpha(hex: string, alpha: number): string {
  const digits = hex.trim().replace(/^#/, '');
  const long = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  const [red, green, blue] = [0, 2, 4].map((at) => Number.parseInt(long.slice(at, at + 2), 16));
  return `rgba(${red},${green},${blue},${alpha})`;
}
