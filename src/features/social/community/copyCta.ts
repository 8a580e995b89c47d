import type { PublicProfile } from '@/api/profiles';

/** Whether the button for copying a user does anything, and if not, why. Who copies already may change the terms. */
export function copyCtaState(copyLeader: PublicProfile['copyLeader'], isCopying: boolean) {
  if (isCopying || copyLeader?.enabled) return { disabled: false } as const;
  return {
    disabled: true,
    reasonKey: copyLeader ? 'copy.leaderNotAccepting' : 'copy.leaderNotOptedIn',
  } as const;
}
