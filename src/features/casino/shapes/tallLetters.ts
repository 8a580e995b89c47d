/** Room for Indian vowel signs in one line of large letters, which would cut them off. Takes none itself. */
export const TALL_LETTERS = { paddingVertical: 12, marginVertical: -12 };
