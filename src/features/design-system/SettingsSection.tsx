/*
 * Shows switches alone and inside settings rows. Four booleans in SettingsSection back the
 * switches that can be moved, and each is handed down with its own setter, so no toggle affects
 * another. The disabled examples have a constant value instead, and the state lasts as long as the
 * section is mounted.
 */
import { useState } from 'react';

import { SettingsMenuRow, SettingsValueRow } from '@/ui/cards/SettingsMenuRow';
import { Switch } from '@/ui/controls/Switch';
import { Box, Text } from '@/ui/primitives';

import { GalleryCard, GallerySection } from './GallerySection';

/**
 * Fills the required handler of the disabled switches, whose value is fixed at false.
 */
const noAction = () => {};

/**
 * In the inline list the caption is split off and the rest is spread onto Switch, so disabled
 * reaches just the entry that sets it.
 */
export function SettingsSection() {
  // This and the next line are starting positions. The captions are fixed text, so the switch
  // under 'On' keeps that caption after it is turned off.
  const [on, setOn] = useState(true);
  const [off, setOff] = useState(false);
  const [push, setPush] = useState(true);
  const [closing, setClosing] = useState(false);
  return (
    <GallerySection title="Settings" subtitle="Switches, value rows, and menu rows">
      <GalleryCard title="Switch" caption="Standalone toggle states and the row patterns that wrap them.">
        <Box flexDirection="row" flexWrap="wrap" gap="space6">
          {[
            { caption: 'On', value: on, onValueChange: setOn },
            { caption: 'Off', value: off, onValueChange: setOff },
            { caption: 'Disabled', value: false, onValueChange: noAction, disabled: true },
          ].map(({ caption, ...state }) => (
            <Box key={caption} alignItems="center" gap="space1">
              <Switch {...state} accessibilityLabel={caption} />
              <Text variant="caption">{caption}</Text>
            </Box>
          ))}
        </Box>
      </GalleryCard>
      <Box
        overflow="hidden"
        borderWidth={1}
        borderColor="borderDefault"
        borderRadius="lg"
        backgroundColor="surfaceCard"
      >
        <Box padding="space4">
          <SettingsValueRow label="Daily limit" value="₹ 2,000" />
          <SettingsValueRow label="Session timer" value="30 min" />
        </Box>
        <SettingsMenuRow
          icon="bell"
          label="Push notifications"
          toggle={{ value: push, onValueChange: setPush }}
        />
        <SettingsMenuRow
          icon="markets"
          label="Market closing alerts"
          toggle={{ value: closing, onValueChange: setClosing }}
        />
        <SettingsMenuRow
          icon="portfolio"
          label="Device notification access"
          toggle={{ value: false, onValueChange: noAction, disabled: true }}
          isLast
        />
      </Box>
    </GallerySection>
  );
}
