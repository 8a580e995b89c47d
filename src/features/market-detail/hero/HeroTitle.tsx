import { useRs } from '@/theme/theme';
import { Text } from '@/ui/primitives';

const SCALES = [
  { from: 118, fontSize: 18, lineHeight: 25 },
  { from: 86, fontSize: 20, lineHeight: 27 },
  { from: 56, fontSize: 22, lineHeight: 29 },
];

/** Smaller letters for a long title; none where it keeps those of a heading. */
export function getTitleTypeScale(title: string) {
  const { length } = title.trim();
  return SCALES.find(({ from }) => length >= from);
}

/** A market's title in full, however long it is. */
export function HeroTitle({ children }: { children: string }) {
  const rs = useRs();
  const scale = getTitleTypeScale(children);
  return (
    <Text
      variant="h1"
      role="heading"
      letterSpacing={0}
      {...(scale && { fontSize: rs(scale.fontSize), lineHeight: rs(scale.lineHeight) })}
    >
      {children}
    </Text>
  );
}
