/*
 * Counts how often the app asks for the session when `firstQuestions` is loaded in different
 * states of the app. The module acts as soon as it is required, so everything around it has to be
 * set up before that.
 */
import type { AppStateStatus } from 'react-native';

// A plain action in place of the real request, so the questions can be counted by its type.
jest.mock('@/auth/sessionOperations', () => ({ hydrateAuth: () => ({ type: 'asked' }) }));

test.each<[string, AppStateStatus, AppStateStatus[], boolean, number]>([
  ['on the screen', 'active', [], true, 1],
  ['for a push message', 'background', ['background'], false, 0],
  ['for a push message, and is opened later', 'background', ['active', 'background', 'active'], false, 1],
  ['in a page behind another, and restores the session by itself', 'background', ['active'], true, 0],
])('an app that starts %s', (_case, first, changes, isDrawn, questions) => {
  // Gives each case fresh modules. The store has to be required in here too, or the spy would
  // watch another copy than the module uses.
  jest.isolateModules(() => {
    const { AppState } = require('react-native') as typeof import('react-native');
    const { store } = require('@/core/store') as typeof import('@/core/store');
    const { takeBegunSession } = require('@/auth/sessionStart') as typeof import('@/auth/sessionStart');
    AppState.currentState = first;
    const listeners = new Set<(state: AppStateStatus) => void>();
    jest.spyOn(AppState, 'addEventListener').mockImplementation((_event, listener) => {
      listeners.add(listener as never);
      return { remove: () => listeners.delete(listener as never) } as never;
    });
    const asked = jest.spyOn(store, 'dispatch');

    require('./firstQuestions');
    if (isDrawn) takeBegunSession();
    // Plays the changes to whoever is still listening, as a removed listener leaves the set.
    for (const state of changes) listeners.forEach((listener) => listener(state));
    expect(
      asked.mock.calls.filter(([action]) => (action as { type?: string }).type === 'asked'),
    ).toHaveLength(questions);
  });
});
