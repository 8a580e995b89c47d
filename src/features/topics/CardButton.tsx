import { Pressable, StyleSheet } from 'react-native';

interface Props {
  label: string;
  onPress: (() => void) | undefined;
}

/** Lies over all of a card that leads somewhere: readers hear what the card says, and then where it leads. */
export const CardButton = ({ label, onPress }: Props) => (
  <Pressable role="button" aria-label={label} onPress={onPress} style={StyleSheet.absoluteFill} />
);
