import { i18n } from '@/i18n';

import { isGenericYesNoLabel } from './outcomes';
import { DENIAL_BEHIND } from './shortNames';

/**
 * A side's name for a sentence. The Hindi and Gujarati words for NO also mean "not", which would turn the verb beside them
 * round: they stand in quotation marks there, and "yes" with them.
 */
export function quoteSide(name: string): string {
  const isWord = isGenericYesNoLabel(name) || DENIAL_BEHIND.test(name);
  return isWord && i18n.language !== 'en' ? `“${name}”` : name;
}
