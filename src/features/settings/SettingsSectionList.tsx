/*
 * Draws titled cards of settings rows from plain data. `SettingsSectionList` turns each section
 * into a `SettingsGroup` and each item into a menu row, after `pressOf` has reduced the item's
 * possible actions to a single press handler. `SettingsGroup` is exported as well, for cards whose
 * rows are built elsewhere.
 */
import type { ComponentProps, ReactNode } from 'react';

import { type AppPath } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs } from '@/theme/theme';
import { SettingsMenuRow } from '@/ui/cards/SettingsMenuRow';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

/**
 * Taken from the row component itself, so the item type below follows any change to its props.
 */
type Row = ComponentProps<typeof SettingsMenuRow>;

export interface SettingsItem extends Pick<
  Row,
  'icon' | 'label' | 'value' | 'valueColor' | 'onPress' | 'toggle'
> {
  /**
   * The row doesn't take this; it is turned into a press handler before the row is drawn.
   */
  href?: AppPath;
}

export interface SettingsSection {
  title: string;
  items: readonly SettingsItem[];
}

/** Rows on a card, under what they have in common. */
export function SettingsGroup({ title, children }: { title: string; children: ReactNode }) {
  const rs = useRs();
  return (
    <Box style={{ gap: rs(6) }}>
      <Text
        variant="micro"
        color="textSecondary"
        textTransform="uppercase"
        letterSpacing={0.4}
        role="heading"
        {...LETTER_ROOM}
        marginHorizontal="space6"
      >
        {title}
      </Text>
      <Box
        marginHorizontal="pageGutter"
        borderWidth={1}
        borderColor="borderDefault"
        borderRadius="lg"
        backgroundColor="surfaceCard"
        overflow="hidden"
      >
        {children}
      </Box>
    </Box>
  );
}

interface Props {
  sections: readonly SettingsSection[];
  /** For rows that neither lead anywhere nor do anything themselves. */
  onItemPress?: (section: string, item: string) => void;
}

export function SettingsSectionList({ sections, onItemPress }: Props) {
  const { push } = useNavigationGuard();

  // The first match wins: switch, link, own handler, then the list's `onItemPress`. An item with
  // both `toggle` and `href` therefore only switches. With none of them the result is undefined
  // and the row gets no press.
  function pressOf(section: string, { toggle, href, onPress, label }: SettingsItem) {
    if (toggle) return undefined;
    if (href) return () => void push(href);
    return onPress ?? (onItemPress && (() => onItemPress(section, label)));
  }
  // Titles and labels double as React keys, so titles must differ within a list and labels within
  // a section.
  return sections.map(({ title, items }) => (
    <SettingsGroup key={title} title={title}>
      {items.map((item, place) => {
        // `href` is taken out before the rest is spread onto the row. `onPress` has to come after
        // that spread, or the item's own handler would override the choice made by `pressOf`.
        const { href: _href, ...row } = item;
        return (
          <SettingsMenuRow
            key={item.label}
            {...row}
            onPress={pressOf(title, item)}
            isLast={place === items.length - 1}
          />
        );
      })}
    </SettingsGroup>
  ));
}
