/** In rupees. */
export const ADD_MONEY_PRESETS = [500, 1000, 5000, 10_000, 25_000];
export const DEFAULT_ADD_AMOUNT = 500;
export const WITHDRAW_PRESETS = [1000, 5000, 10_000, 25_000];
export const DEFAULT_WITHDRAW_AMOUNT = 1000;
/** In paise. */
export const WITHDRAWAL_MINIMUM_MINOR = 100_000;

/** How long an amount may get in its field. */
export const AMOUNT_LENGTH = 10;

const TRC20_ADDRESS = /^T[1-9A-HJ-NP-Za-km-z]{33}$/;
export const isTrc20Address = (address: string) => TRC20_ADDRESS.test(address);
