import type { UnknownRecord } from '@/core/read';

/** Any value under any of the names: tests try what a server should never send. */
type Fields<Row> = { [Name in keyof Row]?: unknown };

/**
 * A row as the servers send it, with some values of a test's own, as the app's reader makes it out of an answer: no test
 * holds a record that the app would never see. As a part of an answer the record is read again, and stays the same.
 */
export function sampleOf<Row extends object, Seen extends object>(
  row: Row,
  read: (row: UnknownRecord) => Seen | null | undefined,
) {
  return (fields: Fields<Row & Seen> = {}): Seen => {
    const seen = read({ ...row, ...fields });
    if (!seen) throw new Error('The app leaves this row out');
    return seen;
  };
}
