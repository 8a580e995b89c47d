/** Only the browser has such styles. */
export function installGlobalWebStyles(): void {}
