/*
 * Draws a checkbox beside a sentence that holds two links to pages of the app. The parent owns the
 * state: a press on the row or on the box calls `onToggle`, and the tick changes only when a new
 * `checked` comes back. The innermost pressable takes a touch, so the box does not toggle twice
 * and a link opens its page without ticking the box.
 */
import { type Href, router } from 'expo-router';
import { useId } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import { Box, Icon, Text } from '@/ui/primitives';

interface Props {
  checked: boolean;
  /**
   * Takes no value: the parent turns its own `checked` round, once for a press.
   */
  onToggle: () => void;
}

/**
 * Must stay a `Text`, since it sits inside the sentence and has to wrap with it. `push` puts the
 * page on top, so going back returns to this screen.
 */
const PageLink = ({ title, href }: { title: string; href: Href }) => (
  <Text role="link" variant="labelStrong" color="textLink" onPress={() => router.push(href)}>
    {title}
  </Text>
);

/** The consent without which nobody signs in. */
export function AgeConfirmRow({ checked, onToggle }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // Ties the box to the sentence, which lies outside it: without this id the checkbox would have
  // no name for a screen reader.
  const textId = useId();
  const { borderRadii, colors, spacing } = useTheme();
  return (
    // The row for the finger, the box for readers and the keyboard: a control must not hold the links.
    <Pressable
      accessible={false}
      tabIndex={-1}
      onPress={onToggle}
      style={{
        flexDirection: 'row',
        gap: spacing.space3,
        padding: spacing.space3,
        borderWidth: 1,
        borderRadius: borderRadii.md,
        borderColor: colors.borderDefault,
        backgroundColor: colors.surfaceCard,
      }}
    >
      <Pressable
        role="checkbox"
        aria-checked={checked}
        aria-labelledby={textId}
        onPress={onToggle}
        {...pressOnSpace(onToggle)}
        style={{ alignSelf: 'flex-start' }}
      >
        <Box
          width={rs(22)}
          height={rs(22)}
          alignItems="center"
          justifyContent="center"
          borderWidth={1.5}
          borderRadius="sm"
          borderColor={checked ? 'brand600' : 'borderStrong'}
          backgroundColor={checked ? 'brand600' : 'surfaceCard'}
        >
          {checked && <Icon name="check" size={rs(14)} stroke={3} color="textOnBrand" />}
        </Box>
      </Pressable>
      <Text id={textId} variant="bodySm" flex={1}>
        {t('auth.ageConfirmPrefix')} <Text variant="labelStrong">{t('auth.ageConfirmHighlight')}</Text>{' '}
        {t('auth.ageConfirmMiddle')} <PageLink title={t('common.terms')} href="/terms" /> {t('common.and')}{' '}
        <PageLink title={t('auth.riskDisclosure')} href="/risk-disclosure" />
        {t('auth.ageConfirmSuffix')}
      </Text>
    </Pressable>
  );
}
