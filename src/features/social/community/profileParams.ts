import { useLocalSearchParams } from 'expo-router';

/** A parameter that stands twice in the address comes as a list. */
const first = (value: string | string[] | undefined) => (Array.isArray(value) ? value[0] : value);

export const useUsernameParam = () => first(useLocalSearchParams<Params>().username);

/**
 * The user number of the address, and undefined where a word stands in its place: that is a page which this build doesn't
 * have, and nobody's profile.
 */
export function useUserNoParam(): string | undefined {
  const userNo = first(useLocalSearchParams<Params>().userNo);
  return userNo && /^usr|\d/i.test(userNo) ? userNo : undefined;
}

type Params = Record<'userNo' | 'username', string | string[]>;
