import { i18n } from '@/i18n';

import { inWords, isGenericYesNoLabel } from './outcomes';

const NOT = /\s(?:नहीं|नही|નહીં|નહિ|ના)\s/;

/**
 * A side's name for a sentence. The Hindi and Gujarati words for NO also mean "not", which would turn the verb beside them
 * round: they stand in quotation marks there, with the name that holds them, and "yes" does too.
 */
export function quoteSide(name: string): string {
  const isQuoted = isGenericYesNoLabel(name) || NOT.test(inWords(name));
  return isQuoted && i18n.language !== 'en' ? `“${name}”` : name;
}
