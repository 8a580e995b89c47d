import { useEffect, useState } from 'react';

import { useReducedMotion } from '@/theme/motion';

import { advanceTypingCycle, delayAfterTypingAdvance, TYPING_START, typingCycleDisplay } from './typingCycle';

/** The part of the terms to show now; the first term in full while nothing moves. Starts over with another list. */
export function useTypingCycle(terms: readonly string[], enabled = true): string {
  const moves = !useReducedMotion() && enabled && terms.some((term) => term !== '');
  const [state, setState] = useState(TYPING_START);

  useEffect(() => {
    if (!moves) return undefined;
    let held = TYPING_START;
    let timer = setTimeout(step, 0);
    function step() {
      const next = advanceTypingCycle(held, terms);
      timer = setTimeout(step, delayAfterTypingAdvance(held, next));
      held = next;
      setState(next);
    }
    return () => {
      clearTimeout(timer);
      setState(TYPING_START);
    };
  }, [moves, terms]);

  return moves ? typingCycleDisplay(state, terms) : (terms[0] ?? '');
}
