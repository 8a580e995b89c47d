require('react-native-reanimated').setUpTests(); // gives toHaveAnimatedStyle
require('./patience');

/** Text outside <Text> ends the app on the phone, though the web shows it. */
function looseText(node, inText = false) {
  if (typeof node === 'string') return inText ? [] : [node];
  if (Array.isArray(node)) return node.flatMap((child) => looseText(child, inText));
  return looseText(node?.children ?? [], inText || node?.type === 'Text');
}
afterEach(() => {
  const { screen } = require('@testing-library/react-native');
  if (!screen.isDetached) expect(looseText(screen.toJSON())).toEqual([]);
});
require('@testing-library/react-native'); // after the check, so that its clean-up runs later
