/** The search field's placeholder types a term, holds it, erases it and goes on to the next. */

export interface TypingCycleState {
  termIndex: number;
  /** How much of the term is shown. */
  charIndex: number;
  phase: 'typing' | 'holding' | 'deleting';
}

export const TYPING_START: TypingCycleState = { termIndex: 0, charIndex: 0, phase: 'typing' };

export const TYPING_CHAR_MS = 75;
export const TYPING_HOLD_MS = 1800;
export const DELETING_CHAR_MS = 45;
export const TYPING_GAP_MS = 320;

export function advanceTypingCycle(state: TypingCycleState, terms: readonly string[]): TypingCycleState {
  const { termIndex, charIndex, phase } = state;
  if (terms.length === 0) return state;
  if (phase === 'holding') return { ...state, phase: 'deleting' };
  if (phase === 'deleting') {
    if (charIndex > 0) return { ...state, charIndex: charIndex - 1 };
    return { ...TYPING_START, termIndex: (termIndex + 1) % terms.length };
  }
  const isTyped = charIndex >= (terms[termIndex] ?? '').length;
  return isTyped ? { ...state, phase: 'holding' } : { ...state, charIndex: charIndex + 1 };
}

/** How long the state after a step stands. */
export function delayAfterTypingAdvance(before: TypingCycleState, after: TypingCycleState): number {
  if (after.phase === 'holding') return TYPING_HOLD_MS;
  if (after.phase === 'deleting') return DELETING_CHAR_MS;
  return before.phase === 'deleting' ? TYPING_GAP_MS : TYPING_CHAR_MS;
}

export const typingCycleDisplay = ({ termIndex, charIndex }: TypingCycleState, terms: readonly string[]) =>
  (terms[termIndex] ?? '').slice(0, charIndex);

const HINDI_TERMS = ['क्रिकेट', 'फुटबॉल', 'राजनीति', 'मैच'];
const OTHER_TERMS = ['cricket', 'football', 'politics', 'matches'];

export const defaultSearchTypingTerms = (language: string): readonly string[] =>
  language.startsWith('hi') ? HINDI_TERMS : OTHER_TERMS;

const LONGEST_ALONE = 32;

/** What to type: the texts that the content team set, as far as they read well behind the word "Search". */
export function resolveSearchTypingTerms(
  placeholders: readonly string[],
  language: string,
): readonly string[] {
  const given = placeholders.map((text) => text.trim()).filter(Boolean);
  const defaults = defaultSearchTypingTerms(language);
  const [first, second] = given;
  if (second) return given;
  if (!first || first.length > LONGEST_ALONE || /^search(?![\p{L}\p{N}_])/iu.test(first)) return defaults;
  return [first, ...defaults.filter((term) => term.toLowerCase() !== first.toLowerCase())];
}
