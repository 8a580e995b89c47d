/*
 * Checks which side names get quotation marks in Hindi and Gujarati: those that say yes or no or
 * hold a word for "not". The English name stays bare.
 */
import { i18n, initI18n } from '@/i18n';

import { quoteSide } from './quoteSide';

beforeAll(() => initI18n('en'));

test.each([
  ['hi', 'नहीं', '“नहीं”'],
  ['hi', 'हाँ', '“हाँ”'],
  ['hi', 'इंग्लैंड नहीं', '“इंग्लैंड नहीं”'],
  ['hi', 'नहीं, बाद में', '“नहीं, बाद में”'], // "No, sell later"
  ['hi', 'भारत', 'भारत'],
  ['gu', 'હા + ના', '“હા + ના”'],
  ['gu', 'વરસાદ નહીં પડે', '“વરસાદ નહીં પડે”'],
  ['gu', 'Mumbai Indians', 'Mumbai Indians'],
  ['en', 'No', 'No'],
])('beside a verb, in %s: %s', async (locale, name, quoted) => {
  await i18n.changeLanguage(locale);
  expect(quoteSide(name)).toBe(quoted);
});
