/*
 * Shows one line of text that needs no provider.
 */
import { Text } from 'react-native';

export default function Probe() {
  return <Text>Probe</Text>;
}
