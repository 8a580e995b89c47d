/*
 * Holds the storage's answer back in a promise that the test resolves itself, and notes every
 * theme that is drawn.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, render } from '@testing-library/react-native';

test('a slow storage delays the first drawing, which then has what was stored', async () => {
  let answer = (_record: string) => {};
  jest.mocked(AsyncStorage.getItem).mockReturnValue(new Promise((resolve) => (answer = resolve)));
  // Loaded only here, since an import would be hoisted above the mock and could read the storage
  // before it is held back.
  const { useThemePreference } = require('./preferences') as typeof import('./preferences');
  const { PersistenceGate } = require('./PersistenceGate') as typeof import('./PersistenceGate');
  const { StoreProviders } = require('./StoreProviders') as typeof import('./StoreProviders');
  const drawn: string[] = [];
  const Screen = () => {
    drawn.push(useThemePreference());
    return null;
  };

  render(
    <StoreProviders>
      <PersistenceGate>
        <Screen />
      </PersistenceGate>
    </StoreProviders>,
  );
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(drawn).toEqual([]);
  // Encoded twice: the record is JSON, and each value in it is JSON text again.
  answer(JSON.stringify({ theme: '"dark"' }));
  await act(() => jest.advanceTimersByTimeAsync(0));
  expect(drawn).toEqual(['dark']);
});
