/** Times in the words of the phone. */

/** Building a formatter takes tens of milliseconds, using it next to none; it keeps the time zone it was built in. */
export function timeFormatter(parts: Intl.DateTimeFormatOptions, locale?: string) {
  let held: { zone: number; format: Intl.DateTimeFormat } | undefined;
  return (date: Date): string => {
    const zone = new Date().getTimezoneOffset();
    if (held?.zone !== zone) held = { zone, format: new Intl.DateTimeFormat(locale, parts) };
    return held.format.format(date);
  };
}

/** Apr 14, 9:05 PM */
export const formatShortTime = timeFormatter({
  month: 'short',
  day: 'numeric',
  hour: 'numeric',
  minute: '2-digit',
});
