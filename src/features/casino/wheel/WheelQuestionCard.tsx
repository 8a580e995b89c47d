/*
 * Draws the heading of one wheel question and hands the rest to the shared table card. The screen
 * works out the colour and the slice counts, and the props not named here pass through unchanged.
 * With a colour, the heading shows a dot and the translated colour name; without one, it uses the
 * title.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import type { ColorToken } from '@/theme/palette';
import { Box, Text } from '@/ui/primitives';

import { type QuestionProps, TableQuestionCard } from '../table/TableQuestionCard';
import type { WheelColor } from './wheelRound';

/**
 * `satisfies` turns a colour added to WheelColor into a type error here until it has a token.
 */
const WHEEL_COLOR_KEY = {
  blue: 'diceBlue',
  green: 'diceRouletteGreen',
  purple: 'diceWheelPurple',
  gold: 'diceGold',
} as const satisfies Record<WheelColor, ColorToken>;

interface Props extends QuestionProps {
  title: string;
  /**
   * Null when neither the question nor its slug gives a known colour.
   */
  color: WheelColor | null;
  /** Of this colour. */
  slices: number;
  totalSlices: number;
}

/** Whether the wheel lands on a colour. */
export const WheelQuestionCard = memo(function WheelQuestionCard({
  title,
  color,
  slices,
  totalSlices,
  ...question
}: Props) {
  const { t } = useTranslation();
  return (
    <TableQuestionCard
      {...question}
      heading={
        <Box flexDirection="row" alignItems="center" gap="space2">
          {color && (
            <Box width={16} height={16} borderRadius="full" backgroundColor={WHEEL_COLOR_KEY[color]} />
          )}
          <Text variant="diceHeading" flex={1}>
            {t('casino.wheelQuestion', { color: color ? t(`casino.wheelColor.${color}`) : title })}
          </Text>
          {slices > 0 && (
            <Text variant="diceBody">
              {t('casino.wheelSlices', { slices: String(slices), total: String(totalSlices) })}
            </Text>
          )}
        </Box>
      }
    />
  );
});
