/** Gives browsers what they lack; they take `.web.ts`. The phone's engine comes with the app. */
export {};
