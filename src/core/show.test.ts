/*
 * Covers the queue of alerts and the choice of a dialog's two buttons. The queue belongs to the
 * module, so the first test dismisses all it has shown and leaves nothing waiting.
 */
import {
  type AppAlertButton,
  currentAppAlert,
  dismissAppAlert,
  showAppAlert,
  splitAlertButtons,
  subscribeAppAlerts,
} from './show';

test('alerts wait in line, and one that is answered elsewhere leaves it without disturbing the first', () => {
  const first = showAppAlert('First');
  const second = showAppAlert('Second', new Error('{"code":1}'));
  const third = showAppAlert(undefined, 'Third');
  const shown = currentAppAlert();
  dismissAppAlert(second);
  // Compared by identity: dismissing builds a new list but keeps the alert objects in it.
  expect(currentAppAlert()).toBe(shown);

  const listener = jest.fn();
  const stop = subscribeAppAlerts(listener);
  dismissAppAlert(second);
  expect(listener).not.toHaveBeenCalled();
  dismissAppAlert(first);
  expect(currentAppAlert()).toEqual({ id: third, title: '', message: 'Third', buttons: [] });
  dismissAppAlert(third);
  expect(currentAppAlert()).toBeNull();
  // Once each for `first` and `third`; the repeated dismissal of `second` shortened nothing and so
  // set nothing.
  expect(listener).toHaveBeenCalledTimes(2);
  stop();
});

const A: AppAlertButton = { text: 'A' };
const B: AppAlertButton = { text: 'B' };
const CANCEL: AppAlertButton = { text: 'Cancel', style: 'cancel' };

// Without a cancel button the first one takes that place, hence A for two plain ones.
test.each([
  ['none', [], null, null],
  ['a lone cancel button', [CANCEL], null, CANCEL],
  ['cancel in the middle', [A, CANCEL, B], CANCEL, A],
  ['two plain ones', [A, B], A, B],
])('buttons: %s', (_case, buttons, cancel, confirm) => {
  expect(splitAlertButtons(buttons)).toEqual({ cancel, confirm });
});
