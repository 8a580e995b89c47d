import type { ReactElement } from 'react';

/** What a tab puts into the contest's one list, of which only the rows in sight are drawn. */
export interface ContestRow {
  key: string;
  /** A row that has left the screen is used again for one of the same type. */
  type: 'standing' | 'entry';
  element: ReactElement;
}
