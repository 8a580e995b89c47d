/*
 * Holds back the catalogue's answer to check that a topic screen without events or markets does
 * not call the topic unknown too early, and that it names the topic once the answer is in.
 */
import { act, renderRouter, screen } from 'expo-router/testing-library';
import { Stack } from 'expo-router';

import { type FakeAnswer, serve } from '@/auth/fakeServer.fixture';
import { Providers } from '@/shell/Providers';

import { TopicScreen } from './TopicScreen';

/**
 * Two turns of 50 ms, so that what the first one sets off gets a turn of its own.
 */
const settle = async () => {
  for (const _turn of [1, 2]) await act(() => jest.advanceTimersByTimeAsync(50));
};

test('a topic without markets is not called unknown before the catalogue has answered', async () => {
  let answer: (topics: FakeAnswer) => void = () => {};
  const nothing = { body: { data: [], total: 0 } };
  serve({
    'GET /v1/events': nothing,
    'GET /v1/markets/active': nothing,
    'GET /v1/catalog/event-types': nothing,
    'GET /v1/catalog/event-tags': () =>
      new Promise<FakeAnswer>((resolve) => {
        // Kept for the test to call; until then the request stays open.
        answer = resolve;
      }),
  });
  const AppLayout = () => (
    <Providers>
      <Stack />
    </Providers>
  );
  renderRouter({ _layout: AppLayout, index: () => <TopicScreen slug="monsoon" /> });
  await settle();
  expect(screen.queryByText('Topic not found')).toBeNull();
  answer({ body: { data: [{ slug: 'monsoon', name: 'Monsoon' }] } });
  await settle();
  screen.getByText('Nothing in Monsoon yet');
});
