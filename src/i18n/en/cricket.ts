/**
 * English text for cricket; as const keeps the literal strings as types.
 */
export const cricket = {
  allMatches: 'All matches',
} as const;
