/*
 * Drives the line with a fake server and controlled time through three stages: the first number, a
 * slow count to the next one, and a quick catch-up after an hour in the background. The number is
 * read from the label of the only image on the screen.
 */
import { ThemeProvider } from '@shopify/restyle';
import { render, screen } from '@testing-library/react-native';

import { serve } from '@/auth/fakeServer.fixture';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { pass, setAppState } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { YouTubeLiveStatLine } from './YouTubeLiveStatLine';

const event = { eventNo: '7', metadata: { subjectType: 'video', metric: 'views', videoId: 'v' } };
const shown = () => screen.getByRole('img').props['aria-label'] as string;

test('a number counts on for as long as the next one takes, but is right at once after a sleep', async () => {
  await initI18n();
  setAppState('active');
  // The handler reads this variable at each request, so a new value is served from the next poll
  // on.
  let value = 1000;
  serve({ 'GET /v1/events/7/live-stats': () => ({ body: { data: { value } } }) });
  render(
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <YouTubeLiveStatLine event={event} />
      </ThemeProvider>
    </StoreProviders>,
  );
  await pass(500);
  expect(shown()).toBe('1,000');

  // The poll at about 20 seconds brings 9,000, and the count takes another 20: after 22 seconds it
  // is still under way, after 42 it is done.
  value = 9000;
  await pass(22_000);
  expect(shown()).not.toBe('9,000');
  await pass(20_000);
  expect(shown()).toBe('9,000');

  setAppState('background');
  jest.setSystemTime(Date.now() + 3_600_000); // the phone's timers sleep, too
  value = 90_000;
  setAppState('active');
  await pass(2000);
  expect(shown()).toBe('90,000');
});
