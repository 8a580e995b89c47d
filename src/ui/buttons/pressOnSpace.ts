import { Platform } from 'react-native';

interface Key {
  key: string;
  preventDefault: () => void;
  currentTarget: HTMLElement;
}

const STEPS: Readonly<Record<string, number>> = { ArrowLeft: -1, ArrowRight: 1 };

/** The tab beside this one, in a row of tabs. */
function tabBeside(tab: HTMLElement, step: number): HTMLElement | undefined {
  const tabs = [...(tab.closest('[role=tablist]')?.querySelectorAll<HTMLElement>('[role=tab]') ?? [])];
  return tabs[tabs.indexOf(tab) + step];
}

/**
 * In the browser the space bar presses only what has the role of a button; this adds tabs, radios and boxes. Arrows lead
 * from tab to tab.
 */
export const pressOnSpace = (press: () => void) =>
  Platform.OS === 'web' && {
    onKeyDown: (event: Key) => {
      const step = STEPS[event.key];
      const next = step === undefined ? undefined : tabBeside(event.currentTarget, step);
      if (event.key !== ' ' && !next) return;
      event.preventDefault(); // the page would scroll
      if (next) next.focus();
      else press();
    },
  };
