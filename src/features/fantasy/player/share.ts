/** Stands in this area wherever a figure isn't known. */
export const NO_SHARE = '–';

/** How many teams have picked a player: 41.50%. */
export const formatShare = (percent: number | null) =>
  percent === null ? NO_SHARE : `${percent.toFixed(2)}%`;
