/**
 * The words for the two sides, by language. They stand apart from the catalogues because an outcome
 * label is compared with all of them, whichever language is shown.
 */
export const YES_NO = {
  en: { yes: 'Yes', no: 'No' },
  hi: { yes: 'हाँ', no: 'नहीं' },
  gu: { yes: 'હા', no: 'ના' },
} as const;
