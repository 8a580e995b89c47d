import { act, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { Text } from 'react-native';

import { Picture } from './Picture';

const crest = (uri: string | null) => (
  <Picture uri={uri} fallback={(failed) => <Text>{failed ? 'broken' : 'GT'}</Text>} />
);
const image = () => screen.UNSAFE_queryByType(Image)?.props;

test('something stands in for a picture until it is there, and when it never comes', () => {
  const { rerender, unmount } = render(crest(null));
  screen.getByText('GT');
  expect(image()).toBeUndefined();

  rerender(crest('https://a/1.png'));
  screen.getByText('GT');
  act(() => void image()?.onLoad());
  expect(screen.queryByText('GT')).toBeNull();

  rerender(crest('https://a/2.png'));
  screen.getByText('GT');
  act(() => void image()?.onError());
  screen.getByText('broken');
  expect(image()).toBeUndefined();
  unmount();

  render(crest('https://a/1.png')); // shown before, so that a list doesn't flicker when its rows come back
  expect(screen.queryByText('GT')).toBeNull();
  expect(image()?.source).toBe('https://a/1.png');
});
