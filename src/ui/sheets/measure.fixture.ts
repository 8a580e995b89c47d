import { fireEvent, screen } from '@testing-library/react-native';

const viewsWith = (handler: string) =>
  screen.UNSAFE_root.findAll(({ type, props }) => typeof type === 'string' && Boolean(props[handler]));

/** Nothing is measured in tests, and without its height no sheet of the kit's slides in or out. */
export function measure() {
  for (const view of viewsWith('onLayout')) {
    fireEvent(view, 'layout', { nativeEvent: { layout: { height: 600 } } });
  }
  for (const list of viewsWith('onContentSizeChange')) fireEvent(list, 'contentSizeChange', 300, 400);
}
