/** Which market of each group the user looks at. The list gives a card away once it is out of sight; this remembers. */
import { createContext, use, useState } from 'react';

import type { CardMarket } from '@/ui/cards/feedCard';
import { useGivesWay } from '@/ui/useGivesWay';

import type { MarketGroup } from './eventMarketList';

/** Market numbers by group. */
export type GroupChoices = Pick<Map<string, string>, 'get' | 'set'>;

export const GroupChoicesContext = createContext<GroupChoices | null>(null);

/** A choice whose market is gone for now gives way to the first one, and counts again when the market comes back. */
export function useGroupChoice({ groupKey, markets }: MarketGroup) {
  const choices = use(GroupChoicesContext);
  const [chosenNo, setChosenNo] = useState(() => choices?.get(groupKey) ?? markets[0]?.id);
  const selected = markets.find(({ id }) => id === chosenNo) ?? markets[0];
  return {
    selected,
    /** Its buttons stand where those of another market were a moment ago. */
    hasJustChanged: useGivesWay(selected?.id ?? null, chosenNo ?? null),
    choose: ({ id }: CardMarket) => {
      choices?.set(groupKey, id);
      setChosenNo(id);
    },
  };
}
