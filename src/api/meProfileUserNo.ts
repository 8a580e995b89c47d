import type { MeProfile } from './me';

/** An empty user number is none, and no reason to take the `id`. */
export const meProfileUserNo = (profile: Pick<MeProfile, 'userNo' | 'id'> | null): string | null =>
  (profile?.userNo ?? profile?.id) || null;
