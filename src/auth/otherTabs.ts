/** What browser tabs, which share one session, owe each other; they take `.web.ts`. A phone runs the app once. */

export const hasOtherTabs = false;

export const oneTabAtATime = <Result>(work: () => Promise<Result>, _lock?: string): Promise<Result> => work();

export const followOtherTabs = (_profileKey: string) => () => {};
