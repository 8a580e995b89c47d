/*
 * Shows one pill per entry of `labels` and reports the id of the pressed one through `setFilter`.
 * It holds no state: the owner passes the choice back as `filter`, and until then the old pill
 * stays marked.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, View } from 'react-native';

import type { TextKey } from '@/i18n/types';

import { pressOnSpace } from '../buttons/pressOnSpace';
import { Box, LETTER_ROOM, Text } from '../primitives';

/**
 * Kinds left out of `labels` get no pill. Ids that look like whole numbers would come first, in
 * ascending order, because object keys are listed that way.
 */
interface Props<Id extends string> {
  /** In the order of the pills. */
  labels: Readonly<Partial<Record<Id, TextKey>>>;
  filter: Id;
  setFilter: (filter: Id) => void;
  /** Takes as many rows as it needs, in place of one that scrolls. */
  wraps?: boolean;
}

/** Narrows a list to one kind of its rows. */
export function FilterPills<Id extends string>({ labels, filter, setFilter, wraps = false }: Props<Id>) {
  const { t } = useTranslation();
  // Both rows are defined at module level, so their identity is stable; made in here, they would
  // remount the pills on every render.
  const Row = wraps ? WrappingRow : ScrollingRow;
  return (
    <Row>
      {(Object.entries(labels) as [Id, TextKey][]).map(([id, label]) => {
        // If `filter` has no label, no pill is marked.
        const selected = id === filter;
        const choose = () => setFilter(id);
        return (
          <Pressable
            key={id}
            role="tab"
            aria-selected={selected}
            hitSlop={PILL_SLOP}
            onPress={choose}
            {...pressOnSpace(choose)}
          >
            <Box
              paddingHorizontal="space4"
              paddingVertical="space2"
              borderRadius="full"
              borderWidth={1}
              borderColor={selected ? 'secondary100' : 'borderDefault'}
              backgroundColor={selected ? 'secondary50' : 'surfaceInput'}
            >
              <Text
                variant="captionStrong"
                color={selected ? 'secondary700' : 'textSecondary'}
                {...LETTER_ROOM}
                numberOfLines={1}
              >
                {t(label)}
              </Text>
            </Box>
          </Pressable>
        );
      })}
    </Row>
  );
}

/**
 * As the scroll view's content style, this padding scrolls along with the pills.
 */
const ROW = { gap: 6, paddingTop: 8, paddingBottom: 12, paddingHorizontal: 16 };
const WRAPPING_ROW = { ...ROW, flexDirection: 'row', flexWrap: 'wrap' } as const;
/**
 * Not at the sides, where the next pill is only 6 away.
 */
const PILL_SLOP = { top: 6, bottom: 6 };

const ScrollingRow = ({ children }: { children: ReactNode }) => (
  <ScrollView horizontal role="tablist" showsHorizontalScrollIndicator={false} contentContainerStyle={ROW}>
    {children}
  </ScrollView>
);

const WrappingRow = ({ children }: { children: ReactNode }) => (
  <View role="tablist" style={WRAPPING_ROW}>
    {children}
  </View>
);
