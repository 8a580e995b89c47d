/*
 * Turns keys or screen reader actions into steps of one to the left or right, and returns the
 * props a tab needs for that. The platform picks the kind of props; both kinds look the name up
 * with stepOf and pass the result to onStep.
 */
import type { TFunction } from 'i18next';
import { type AccessibilityActionEvent, Platform } from 'react-native';

interface Key {
  key: string;
  shiftKey: boolean;
  preventDefault: () => void;
  currentTarget: { scrollIntoView: (where: { block: 'nearest'; inline: 'nearest' }) => void };
}

const ARROWS = ['ArrowLeft', 'ArrowRight'];
const STEPS = [-1, 1] as const;
/**
 * Pairs the two lists by position: "ArrowLeft" gives -1, "ArrowRight" 1. Another name is found at
 * -1, where STEPS has nothing, so the result is undefined and both callers stop.
 */
const stepOf = (arrow: string) => STEPS[ARROWS.indexOf(arrow)];

/** What a finger does by dragging: for a keyboard Shift with an arrow, for a phone's screen reader two actions. */
export function tabSteps(t: TFunction, onStep: (by: -1 | 1) => void) {
  if (Platform.OS !== 'web') {
    const labels = [t('explore.moveCategoryLeft'), t('explore.moveCategoryRight')];
    return {
      accessibilityActions: ARROWS.map((name, at) => ({ name, label: labels[at] })),
      onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) => {
        const by = stepOf(nativeEvent.actionName);
        if (by !== undefined) onStep(by);
      },
    };
  }
  return {
    'aria-keyshortcuts': ARROWS.map((arrow) => `Shift+${arrow}`).join(' '),
    onKeyDown: (event: Key) => {
      const by = stepOf(event.key);
      // Comes before preventDefault, so that other keys and arrows without Shift keep their usual
      // effect.
      if (!event.shiftKey || by === undefined) return;
      event.preventDefault(); // the row would scroll
      onStep(by);
      // Taken now because currentTarget holds just while the event is handled, and the next frame
      // comes later.
      const tab = event.currentTarget;
      requestAnimationFrame(() => tab.scrollIntoView({ block: 'nearest', inline: 'nearest' }));
    },
  };
}
