import { useLocalSearchParams } from 'expo-router';

/** The parameters of the address. One that stands there several times counts by its first value. */
export function useFirstParams<Name extends string>(): Partial<Record<Name, string>> {
  const params = useLocalSearchParams<Record<string, string | string[]>>();
  return Object.fromEntries(
    Object.entries(params).map(([name, value]) => [name, Array.isArray(value) ? value[0] : value]),
  ) as Partial<Record<Name, string>>;
}
