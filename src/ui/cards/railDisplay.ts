/** Which figures the cards of a row show. */
export interface RailDisplay {
  showTimer: boolean;
  showVolume: boolean;
  showTrades: boolean;
  showSave: boolean;
}

export const DEFAULT_CMS_RAIL_DISPLAY: RailDisplay = {
  showTimer: true,
  showVolume: true,
  showTrades: true,
  showSave: true,
};
