import { Image } from 'expo-image';
import { type ReactElement, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

/** Pictures that have been on the screen: the phone has them at hand, and nothing need stand in for them again. */
const shown = new Set<string>();

interface Props {
  uri: string | null | undefined;
  /** As large as the picture. Stands where there is none, where it can't be loaded, and until it is there. */
  fallback?: ReactElement | ((failed: boolean) => ReactElement);
  /** What the picture says; without it readers pass over it. */
  label?: string;
  fit?: 'cover' | 'contain';
  /** For people: what doesn't fit is cut off below. */
  fromTop?: boolean;
  onFail?: (uri: string) => void;
  style?: ViewStyle;
  testID?: string;
}

/** A picture from the web. An address that failed is not tried again, another one is. */
export function Picture({
  uri: given,
  fallback,
  label = '',
  fit = 'cover',
  fromTop = false,
  onFail,
  style = StyleSheet.absoluteFill,
  testID,
}: Props) {
  const uri = given?.trim() || null;
  const [outcome, setOutcome] = useState<{ uri: string; isThere: boolean } | null>(null);
  const isKnown = uri !== null && outcome?.uri === uri;
  const failed = isKnown && !outcome.isThere;
  const isThere = isKnown ? outcome.isThere : uri !== null && shown.has(uri);

  const standIn = typeof fallback === 'function' ? fallback(failed) : (fallback ?? null);
  if (!uri || failed) return standIn;
  return (
    <View testID={testID} style={[styles.frame, style]}>
      {!isThere && standIn}
      <Image
        source={uri}
        contentFit={fit}
        contentPosition={fromTop ? 'top' : 'center'}
        cachePolicy="memory-disk"
        recyclingKey={uri}
        onLoad={() => {
          shown.add(uri);
          if (!isThere) setOutcome({ uri, isThere: true });
        }}
        onError={() => {
          setOutcome({ uri, isThere: false });
          onFail?.(uri);
        }}
        accessibilityLabel={label}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

const styles = StyleSheet.create({ frame: { flexShrink: 0, overflow: 'hidden' } });
