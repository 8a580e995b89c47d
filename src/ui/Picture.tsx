import { Image } from 'expo-image';
import { type ReactElement, useEffect, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { watchLine } from '@/core/network';
import { useStableCallback } from '@/core/useStableCallback';

/** An address, or a picture of the app's own: browsers fetch those, too. */
type Source = string | number;

/** Pictures that have been on the screen: the phone has them at hand, and nothing need stand in for them again. */
const shown = new Set<Source>();

interface Props {
  uri: Source | null | undefined;
  /** As large as the picture. Stands where there is none, where it can't be loaded, and until it is there. */
  fallback?: ReactElement | ((failed: boolean) => ReactElement);
  /** What the picture says; without it readers pass over it. */
  label?: string;
  fit?: 'cover' | 'contain';
  /** For people: what doesn't fit is cut off below. */
  fromTop?: boolean;
  /** Told null when the picture is tried again. */
  onFail?: (uri: Source | null) => void;
  style?: ViewStyle;
  testID?: string;
}

/** A picture. One that could not be loaded is tried again once the line is back. */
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
  const uri = typeof given === 'string' ? given.trim() || null : (given ?? null);
  const [outcome, setOutcome] = useState<{ uri: Source; isThere: boolean } | null>(null);
  const isKnown = uri !== null && outcome?.uri === uri;
  const failed = isKnown && !outcome.isThere;
  const isThere = isKnown ? outcome.isThere : uri !== null && shown.has(uri);

  const tryAgain = useStableCallback(() => {
    setOutcome(null);
    onFail?.(null);
  });
  useEffect(() => (failed ? watchLine((isBack) => isBack && tryAgain()) : undefined), [failed, tryAgain]);

  const standIn = typeof fallback === 'function' ? fallback(failed) : (fallback ?? null);
  if (uri === null || failed) return standIn;
  return (
    <View testID={testID} style={[styles.frame, style]}>
      {!isThere && standIn}
      <Image
        source={uri}
        contentFit={fit}
        contentPosition={fromTop ? 'top' : 'center'}
        cachePolicy="memory-disk"
        recyclingKey={String(uri)}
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
