/** Only browsers have workers. */
export const openSocketInWorker = (_url: string, _gatherMs: number): WebSocket | null => null;
