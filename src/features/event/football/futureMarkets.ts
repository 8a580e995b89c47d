/** The markets of a competition that is still open: one for each team. */

const QUESTION = /^Will (.+?) (?:win|finish|be relegated)\b/i;

/** "Will Arsenal win the league?" is about Arsenal. Another title stands for itself. */
export const futureTeamName = (title: string): string => QUESTION.exec(title.trim())?.[1]?.trim() || title;

/** The favourite first. */
export const sortFutureMarketCards = <Item extends { market: { yes: number } }>(
  items: readonly Item[],
): Item[] => [...items].sort((one, other) => other.market.yes - one.market.yes);
