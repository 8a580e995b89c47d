/*
 * Registers a clearing that throws ahead of one that works, and checks that the second still runs
 * and the failure is logged once.
 */
import { clearUserMemories, onSignOut } from './session';

test('one memory that cannot be cleared does not keep the others', () => {
  const report = jest.spyOn(console, 'error').mockImplementation(() => {});
  const clear = jest.fn();
  onSignOut(() => {
    throw new Error('stuck');
  });
  onSignOut(clear);
  clearUserMemories();
  expect(clear).toHaveBeenCalledTimes(1);
  expect(report).toHaveBeenCalledTimes(1);
});
