/*
 * Reads the leagues from the server's answer and puts them in order by `sortOrder`, then by name.
 * Entries without a key or a name yield no league.
 */
import { readAmount, readList, readText } from '@/core/read';

import { isPictureAddress } from './fields';
import { inTurn } from './order';

/** A league that groups the contests of every match. */
export interface FantasyContestType {
  key: string;
  name: string;
  shortName: string;
  sortOrder: number;
  imageUrl?: string;
}

const isFilled = (value: unknown): value is string => typeof value === 'string' && value !== '';

export const asFantasyContestTypes = (value: unknown): FantasyContestType[] =>
  readList(value, ({ key, name, shortName, sortOrder, imageUrl }) => {
    if (!isFilled(key) || !isFilled(name)) return null;
    const picture = readText(imageUrl);
    // A missing short name is replaced by the full one. Without a usable picture the spread adds
    // nothing, so `imageUrl` is absent and not undefined.
    return {
      key,
      name,
      shortName: isFilled(shortName) ? shortName : name,
      sortOrder: readAmount(sortOrder),
      ...(isPictureAddress(picture) && { imageUrl: picture }),
    };
  }).sort(
    inTurn(
      (a, b) => a.sortOrder - b.sortOrder,
      (a, b) => a.name.localeCompare(b.name),
    ),
  );
