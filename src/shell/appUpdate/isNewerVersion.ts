/**
 * Tells whether one dotted version is above another by comparing the parts as numbers, so 2.4.10
 * beats 2.4.9. A part without leading digits counts as 0.
 */
const numbersOf = (version: string) => version.split('.').map((part) => Number(/^\d*/.exec(part)?.[0]));

/** Compares dotted numbers; "3.0.0-rc1" counts as 3.0.0. */
export function isNewerVersion(candidate: string, current: string): boolean {
  const offered = numbersOf(candidate);
  const running = numbersOf(current);
  for (let at = 0; at < Math.max(offered.length, running.length); at += 1) {
    // The shorter version is filled up with zeros, and the first part that differs decides.
    const difference = (offered[at] ?? 0) - (running[at] ?? 0);
    if (difference !== 0) return difference > 0;
  }
  return false;
}
