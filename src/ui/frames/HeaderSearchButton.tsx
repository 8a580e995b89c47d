import { useEffect, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { searchHref } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useReducedMotion } from '@/theme/motion';
import { useRs, useTheme } from '@/theme/theme';

import { Icon, LETTER_ROOM, Text } from '../primitives';
import { resolveSearchTypingTerms } from './typingCycle';
import { useTypingCycle } from './useTypingCycle';

const CARET_MS = 530;
const NO_PLACEHOLDERS: readonly string[] = [];

interface Props {
  /** What to suggest; the usual subjects without any. */
  placeholders?: readonly string[];
}

/** Looks like a field and leads to the search screen. */
export function HeaderSearchButton({ placeholders = NO_PLACEHOLDERS }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { colors, spacing } = useTheme();
  const { push } = useNavigationGuard();
  return (
    <Pressable
      accessibilityRole="search"
      aria-label={t('explore.searchTitle')}
      onPress={() => push(searchHref())}
      style={{
        flex: 1,
        flexDirection: 'row',
        alignItems: 'center',
        gap: spacing.space2,
        minWidth: 0,
        height: rs(40),
        paddingHorizontal: spacing.space3,
        overflow: 'hidden',
        borderRadius: rs(16),
        backgroundColor: colors.surfaceInput,
      }}
    >
      <Icon name="search" size={rs(16)} color="textSecondary" />
      <SearchTypingPlaceholder placeholders={placeholders} />
    </Pressable>
  );
}

/** Texts without a frame of their own: they change many times a second, and the line around them need not. */
const Typed = ({ terms, moves }: { terms: readonly string[]; moves: boolean }) =>
  useTypingCycle(terms, moves);

function Caret({ blinks }: { blinks: boolean }) {
  const [visible, setVisible] = useState(true);
  useEffect(() => {
    if (!blinks) return undefined;
    const timer = setInterval(() => setVisible((was) => !was), CARET_MS);
    return () => {
      clearInterval(timer);
      setVisible(true);
    };
  }, [blinks]);
  return blinks && visible ? '|' : '';
}

export function SearchTypingPlaceholder({ placeholders = NO_PLACEHOLDERS }: Props) {
  const { t, i18n } = useTranslation();
  const shown = useOptionalIsFocused(); // under another screen it would type for nobody
  const still = useReducedMotion();
  const terms = useMemo(
    () => resolveSearchTypingTerms(placeholders, i18n.language),
    [placeholders, i18n.language],
  );
  return (
    <Text
      variant="body"
      color="textPlaceholder"
      flex={1}
      aria-hidden // the field has a name; a reader would spell this out letter by letter
      {...LETTER_ROOM}
      numberOfLines={1}
    >
      {t('explore.searchTypePrefix')}
      <Typed terms={terms} moves={shown} />
      <Caret blinks={shown && !still} />
    </Text>
  );
}
