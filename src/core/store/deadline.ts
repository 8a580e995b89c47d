export const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Fails when `answer` takes longer; the phone's network kit and storage would wait for ever. */
export function withDeadline<Value>(answer: Promise<Value>, deadlineMs: number): Promise<Value> {
  return new Promise((resolve, reject) => {
    const deadline = setTimeout(() => reject(new Error('No answer in time')), deadlineMs);
    answer.then(resolve, reject).finally(() => clearTimeout(deadline));
  });
}
