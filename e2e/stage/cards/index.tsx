/*
 * Lays out the small pieces of the interface, from pills and badges to sliders and the bottom
 * navigation, in their usual and their awkward forms. The interactive ones keep their values in
 * the page's state, and the line at the top prints five of those values, so the effect of a press
 * or a drag can be read as text. At the start it reads `0 presses, 50, 6.25, home, ₹500`. Some
 * state feeds several pieces at once, which shows them following a change made elsewhere.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView } from 'react-native';

import { useTheme } from '@/theme/theme';
import { AssetIcon } from '@/ui/badges/AssetIcon';
import { AVATAR_ICON_PRESETS } from '@/ui/badges/avatars';
import { CountdownText } from '@/ui/badges/CountdownText';
import { InvestedPill } from '@/ui/badges/InvestedPill';
import { LeaderboardAvatar } from '@/ui/badges/LeaderboardAvatar';
import { PositionBadge } from '@/ui/badges/PositionBadge';
import { PREMADE_AVATAR_LIST } from '@/ui/badges/premadeAvatars';
import { ProbBar } from '@/ui/badges/ProbBar';
import { ProfileAvatar } from '@/ui/badges/ProfileAvatar';
import { StatusPill } from '@/ui/badges/StatusPill';
import { Tag } from '@/ui/badges/Tag';
import { TeamBadge } from '@/ui/badges/TeamBadge';
import { VelunMark } from '@/ui/badges/VelunMark';
import { BottomNav, type BottomNavTab } from '@/ui/controls/BottomNav';
import { GameSlider } from '@/ui/controls/GameSlider';
import { QuickPickChip } from '@/ui/controls/QuickPickChip';
import { Switch } from '@/ui/controls/Switch';
import { TradeButton } from '@/ui/controls/TradeButton';
import { ThemeToggle } from '@/ui/inputs/ThemeToggle';
import { Box, Text } from '@/ui/primitives';

const LONG = 'A label that somebody translated into five times as many words as there were in English';
/**
 * Devanagari sets marks above and below its letters, so this label shows whether a chip leaves
 * enough height for them. It can be picked like the amounts beside it.
 */
const HINDI = 'आप कितना लगाना चाहते हैं';
/**
 * Nothing normally listens on port 1, so the load should fail and show what a badge or avatar
 * looks like without its picture.
 */
const BROKEN = 'http://localhost:1/gone.png';

/**
 * expo-router takes the default export as the screen, so this named export adds no route of its
 * own.
 */
export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Box gap="space3">
    <Text variant="sectionOverline">{title}</Text>
    {children}
  </Box>
);

/**
 * Wrapping matters for the long runs of pills and avatars, which would otherwise run off a narrow
 * screen.
 */
export const Row = ({ children }: { children: ReactNode }) => (
  <Box flexDirection="row" flexWrap="wrap" gap="space2" alignItems="center">
    {children}
  </Box>
);

/**
 * Counts from the moment of the call, so a caller that needs a steady time must keep the result. A
 * negative number gives a time already past.
 */
const soon = (seconds: number) => new Date(Date.now() + seconds * 1000).toISOString();
/**
 * `as const` keeps each name as a literal type instead of widening it to `string`. The names are
 * also the React keys, so none may be listed twice.
 */
const KINDS = ['live', 'open', 'hot', 'closing', 'suspended', 'closed', 'voided', 'new', 'settled'] as const;

export default function Pieces() {
  const { colors } = useTheme();
  // Shared by two switches that always show opposite values. The second shows `!on` and stores
  // `!next`: with `on` true it is off, and switching it on stores false, which turns the first one
  // off.
  const [on, setOn] = useState(true);
  // Holds the label itself, and a chip is selected when its label equals it. The starting value
  // must therefore match one of the listed labels exactly, or no chip starts out selected.
  const [pick, setPick] = useState('₹500');
  // Written by two sliders. The first also shows it, while the last keeps its fixed 30 and passes
  // its changes on to here.
  const [amount, setAmount] = useState(50);
  // Starts on a step of its slider, which runs from 0 to 10 by 0.25: 6.25 is the 25th step. The
  // trade buttons have fixed prices and don't follow it.
  const [price, setPrice] = useState(6.25);
  // The `Move` chip flips this between 60 and 15. The first bar shows it directly and the small
  // one shows the rest up to 100, so they go from 60 and 40 to 15 and 85; the tall bar stays at 0.
  const [yes, setYes] = useState(60);
  // Choosing a tab changes the highlighted item and the text at the top, and the page stays where
  // it is. The bar is outside the ScrollView, so it stays below the scrolling content.
  const [tab, setTab] = useState<BottomNavTab>('home');
  // Counts presses of the first yes button; the other trade buttons have no handler.
  const [presses, setPresses] = useState(0);
  // One end under a minute away, one in 2 h 1 min 5 s (7265 s), one in 1 day 2 h 3 min 4 s (93784
  // s) and one 5 seconds past. They are made once because the strings are also keys: new times on
  // each render would restart the countdowns and mount them afresh.
  const [ends] = useState(() => [soon(59), soon(7265), soon(93784), soon(-5)]);

  return (
    <Box flex={1} backgroundColor="surfacePage">
      <ScrollView style={{ backgroundColor: colors.surfacePage }}>
        <Box padding="pageGutter" gap="space6">
          <ThemeToggle compact />
          <Text testID="state">{`${presses} presses, ${amount}, ${price}, ${tab}, ${pick}`}</Text>

          <Section title="Status pills and tags">
            <Row>
              {KINDS.map((kind) => (
                <StatusPill key={kind} kind={kind}>
                  {kind}
                </StatusPill>
              ))}
              <StatusPill kind="hot" compact>
                बंद होने वाला है
              </StatusPill>
              <StatusPill kind="suspended">{LONG}</StatusPill>
              <Tag>IPL</Tag>
              <Tag variant="compact">T20</Tag>
              <Tag variant="brand">Brand</Tag>
              <Tag variant="neutral">Neutral</Tag>
              <InvestedPill amount={1234.5} />
              <InvestedPill amount={0} />
            </Row>
          </Section>

          <Section title="Countdowns">
            <Row>
              {ends.map((end) => (
                <CountdownText key={end} targetIso={end} prefix="Closes in " spacedUnits />
              ))}
              <CountdownText targetIso={ends[1]} verbose variant="labelStrong" />
              <CountdownText targetIso="not a time" prefix="Closes in " />
            </Row>
          </Section>

          <Section title="Badges">
            <Row>
              <TeamBadge short="MI" color="#004BA0" />
              <TeamBadge short="PBKS" color="#DD1F2E" imageUrl={BROKEN} />
              <AssetIcon ticker="BTC" color="#F7931A" />
              <PositionBadge ticker="" />
              <PositionBadge glyph="spade" />
              <PositionBadge kind="sports" short="CSK" color="#FACC15" size={40} />
              <VelunMark size={36} />
              <VelunMark size={36} variant="dark" />
            </Row>
          </Section>

          <Section title="Avatars">
            <Row>
              <ProfileAvatar profile={{ username: 'Ravi Kumar' }} dot />
              <ProfileAvatar profile={{ avatarUrl: 'velun:preset:chef-2-o@yes50' }} ring dot />
              <ProfileAvatar profile={null} size={40} />
              <ProfileAvatar profile={{ avatarUrl: BROKEN }} size={40} />
              <LeaderboardAvatar initials="RK" />
              <LeaderboardAvatar initials="RK" avatarUrl="velun:preset:spy-2-o" />
            </Row>
            <Row>
              {AVATAR_ICON_PRESETS.map(({ id }) => (
                <ProfileAvatar
                  key={id}
                  size={32}
                  profile={{ avatarUrl: `velun:preset:${id}`, username: 'अनीता देवी' }}
                />
              ))}
            </Row>
            <Row>
              {PREMADE_AVATAR_LIST.filter((_, at) => at % 3 === 1).map(({ id }) => (
                <ProfileAvatar key={id} size={32} profile={{ avatarUrl: `velun:preset:${id}@warning50` }} />
              ))}
            </Row>
          </Section>

          <Section title="Chances and prices">
            <ProbBar yes={yes} />
            <ProbBar yes={0} size="tall" />
            <ProbBar yes={100 - yes} size="sm" tone="crypto" showLabels={false} />
            <Row>
              <QuickPickChip label="Move" onPress={() => setYes((now) => (now === 60 ? 15 : 60))} />
            </Row>
            <Box flexDirection="row" gap="space2">
              <TradeButton side="yes" price={6.2} onPress={() => setPresses((n) => n + 1)} />
              <TradeButton side="no" price={3.8} outcomeLabel="Australia Women" />
            </Box>
            <Box flexDirection="row" gap="space2">
              <TradeButton side="yes" price={5} size="lg" disabled outcomeLabel={LONG} />
              <TradeButton side="no" size="lg" loading />
              <TradeButton side="no" height={36} />
            </Box>
          </Section>

          <Section title="Controls">
            <Row>
              <Switch value={on} onValueChange={setOn} accessibilityLabel="Alerts" />
              <Switch value={!on} onValueChange={(next) => setOn(!next)} accessibilityLabel="No alerts" />
              <Switch value disabled onValueChange={setOn} accessibilityLabel="Fixed" />
            </Row>
            <Row>
              {['₹100', '₹500', '₹1K', HINDI].map((label) => (
                <QuickPickChip
                  key={label}
                  label={label}
                  selected={label === pick}
                  onPress={() => setPick(label)}
                />
              ))}
              <QuickPickChip label="Off" disabled />
            </Row>
            <Box flexDirection="row" gap="space2">
              <QuickPickChip label="Stop loss" icon="shield" selected stretch />
              <QuickPickChip label={LONG} icon="target" stretch />
            </Box>
            <GameSlider
              value={amount}
              onChange={setAmount}
              labels={['Low', 'High']}
              accessibilityLabel="Amount"
            />
            <GameSlider
              value={price}
              min={0}
              max={10}
              step={0.25}
              onChange={setPrice}
              tone="yes"
              large
              ticks={[0, 5, 10]}
              formatTick={(tick) => `₹${tick}`}
              accessibilityLabel="Price"
            />
            <GameSlider value={30} onChange={setAmount} tone="warn" bold />
          </Section>
        </Box>
      </ScrollView>
      <BottomNav active={tab} onChange={setTab} />
    </Box>
  );
}
