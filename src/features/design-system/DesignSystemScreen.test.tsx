/*
 * Renders the whole gallery through the router, inside the app's real providers, and works a few
 * of its controls.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Slot } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';

import { Providers } from '@/shell/Providers';

import { DesignSystemScreen } from './DesignSystemScreen';

// Fonts count as loaded from the start, so nothing that waits for them holds back the render.
jest.mock('expo-font', () => ({ useFonts: () => [true, null], isLoaded: () => true }));
// The router's test kit stands in for the animation kit, and the sheets need the real one.
jest.mock('@gorhom/bottom-sheet', () => ({
  __esModule: true,
  ...jest.requireActual('@gorhom/bottom-sheet/mock'),
}));

const Layout = () => (
  <Providers>
    <Slot />
  </Providers>
);

test('the whole kit stands on the phone, and its controls answer', async () => {
  renderRouter({ _layout: Layout, 'design-system': DesignSystemScreen }, { initialUrl: '/design-system' });
  // Lets timers and promises from the start run out before the first press.
  await act(() => jest.advanceTimersByTimeAsync(1000));

  fireEvent.press(screen.getByRole('button', { name: '₹100', selected: false }));
  // `getByRole` throws when nothing matches, so these bare calls are checks too.
  screen.getByRole('button', { name: '₹100', selected: true });
  screen.getByRole('button', { name: '₹500', selected: false });

  // The sample starts unchecked, and one press has to check it, whatever its label says.
  fireEvent.press(screen.getByRole('checkbox', { name: /Disabled example/ }));
  expect(screen.getByRole('checkbox', { name: /Disabled example/ })).toBeChecked();

  fireEvent.press(screen.getByRole('button', { name: 'Show toast' }));
  screen.getByText('Saved to watchlist');
});
