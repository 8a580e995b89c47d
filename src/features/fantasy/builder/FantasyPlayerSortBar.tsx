/*
 * Shows a promo text beside a button that unfolds the list of sorts. Whether the list is open is
 * the only state kept here; the sort itself comes from the parent. A chip reports its key and
 * folds the list away, and the direction that follows from the press comes back in the sort prop.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { MarqueeText } from '@/features/sports/kit/MarqueeText';
import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { FantasyChip } from '../kit/FantasyChip';
import { pressedStyle } from '../kit/pressedStyle';
import { PLAYER_SORTS, type PlayerSort, type PlayerSortKey } from './playerPool';

interface Props {
  /**
   * Null highlights no chip and leaves the button without a label.
   */
  sort: PlayerSort | null;
  /**
   * Called with the key even if it is the active one already, which lets the parent turn the
   * direction or drop the sort.
   */
  onSort: (key: PlayerSortKey) => void;
  /** What a contest of the match can bring. */
  promo: string | null;
}

const PROMO_SPEED = 55;

/**
 * The button can show two arrows. The one after the label gives the direction, down for desc and
 * up otherwise; the last one tells whether the list is open. The box of 40 around the pill of 30
 * makes the area to press taller than what is seen.
 */
export function FantasyPlayerSortBar({ sort, onSort, promo }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const [expanded, setExpanded] = useState(false);
  // Without a sort the key is undefined and matches no entry, so active is undefined as well.
  const active = PLAYER_SORTS.find(({ key }) => key === sort?.key);
  // Stays undefined without a sort, and filter(Boolean) then drops it from the spoken name, so no
  // stray word or space is left behind.
  const activeLabel = active && t(active.labelKey);
  // Follows the sort alone; the border also lights up while the list is open.
  const ink = active ? 'brand700' : 'textSecondary';
  return (
    <Box gap="space1">
      <Box flexDirection="row" alignItems="center" gap="space2">
        <Box flex={1} minWidth={0} flexDirection="row" alignItems="center" gap="space1">
          {promo && (
            <>
              <Icon name="award" size={rs(14)} color="diceGoldText" />
              <MarqueeText variant="captionStrong" color="diceGoldText" speed={PROMO_SPEED} isActive>
                {promo}
              </MarqueeText>
            </>
          )}
        </Box>
        <Pressable
          role="button"
          aria-label={[t('fantasy.filterSort'), activeLabel].filter(Boolean).join(' ')}
          aria-expanded={expanded}
          onPress={() => setExpanded(!expanded)}
          style={pressedStyle}
        >
          <Box height={rs(40)} justifyContent="center">
            <Box
              flexDirection="row"
              alignItems="center"
              gap="space1"
              minHeight={rs(30)}
              paddingHorizontal="space2"
              borderWidth={1}
              borderRadius="full"
              borderColor={expanded || active ? 'brand600' : 'borderDefault'}
              backgroundColor="surfaceCard"
            >
              <Icon name="sliders" size={rs(14)} color={ink} />
              {activeLabel && (
                <>
                  <Text variant="captionStrong" color={ink} {...LETTER_ROOM} numberOfLines={1}>
                    {activeLabel}
                  </Text>
                  <Icon name={sort?.direction === 'desc' ? 'chevDown' : 'chevUp'} size={rs(12)} color={ink} />
                </>
              )}
              <Icon name={expanded ? 'chevUp' : 'chevDown'} size={rs(14)} color={ink} />
            </Box>
          </Box>
        </Pressable>
      </Box>
      {expanded && (
        <Box
          flexDirection="row"
          flexWrap="wrap"
          gap="space2"
          paddingHorizontal="space2"
          borderWidth={1}
          borderColor="borderDefault"
          borderRadius="lg"
          backgroundColor="surfaceCard"
        >
          {PLAYER_SORTS.map(({ key, labelKey }) => (
            <FantasyChip
              key={key}
              small
              label={t(labelKey)}
              active={key === sort?.key}
              onPress={() => {
                // Reported before the list folds, but the order doesn't matter: React batches both
                // updates of one press.
                onSort(key);
                setExpanded(false);
              }}
            />
          ))}
        </Box>
      )}
    </Box>
  );
}
