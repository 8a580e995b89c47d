const REGULAR = { crest: 48, crestCorner: 12, score: 26, scoreLine: 32, divider: 64, icon: 22, figure: 18 };
const COMPACT = { crest: 36, crestCorner: 10, score: 22, scoreLine: 26, divider: 44, icon: 18, figure: 15 };

/** Sizes of the design in the score card's two forms. */
export const cardSizes = (compact: boolean) => (compact ? COMPACT : REGULAR);
