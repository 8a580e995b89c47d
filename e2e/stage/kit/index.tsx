/*
 * Lays out the app's basic controls in their variants, sizes and states on one scrolling page,
 * from buttons and fields to icons and text styles. Most samples are static, while the interactive
 * ones keep their values in the page's state and get them back as props. Presses and the last
 * completed code are echoed in one line near the top under the test id "presses", so a test can
 * check that a control reacted. Some controls share state on purpose or by position, so changing
 * one also changes its neighbours.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView } from 'react-native';

import { useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { IconButton } from '@/ui/buttons/IconButton';
import { RaisedButton } from '@/ui/buttons/RaisedButton';
import { iconNames } from '@/ui/iconGlyphs';
import { Checkbox } from '@/ui/inputs/Checkbox';
import { OtpInput } from '@/ui/inputs/OtpInput';
import { Radio } from '@/ui/inputs/Radio';
import { SegmentedControl } from '@/ui/inputs/SegmentedControl';
import { TextField } from '@/ui/inputs/TextField';
import { ThemeToggle } from '@/ui/inputs/ThemeToggle';
import { Box, Card, Icon, Text } from '@/ui/primitives';

/**
 * Used as a title on buttons, as a radio label and as a segment, to show how each copes with text
 * that does not fit.
 */
const LONG = 'A label that somebody translated into five times as many words as there were in English';
/**
 * Devanagari places vowel signs above and below the letters, which shows up a line height that
 * would clip them.
 */
const HINDI = 'कृपया अपनी राशि की पुष्टि करें';
/**
 * Gujarati needs its own glyphs, so a font that covers Latin and Devanagari may still fall back
 * here.
 */
const GUJARATI = 'કૃપા કરીને તમારી રકમની પુષ્ટિ કરો';
/**
 * Value and label are the same text, so the initial range in the page must be spelled exactly like
 * one of these.
 */
const RANGES = ['1H', '1D', '1W', '1M', 'All'].map((label) => ({ value: label, label }));
/**
 * Feeds three segmented controls that share one selected value: choosing "Closed" in one moves the
 * other two as well.
 */
const TABS = ['Open', 'Closed', 'Cancelled'].map((label) => ({ value: label, label }));

/**
 * An overline heading with its samples stacked below at an even distance.
 */
function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Box gap="space3">
      <Text variant="sectionOverline">{title}</Text>
      {children}
    </Box>
  );
}

/**
 * Wraps onto further lines when the samples are wider than the screen. Pairs that should split the
 * width evenly use a plain row Box with flex: 1 instead.
 */
const Row = ({ children }: { children: ReactNode }) => (
  <Box flexDirection="row" flexWrap="wrap" gap="space2" alignItems="center">
    {children}
  </Box>
);

export default function Kit() {
  // The text variants come from the theme at run time, so a variant added there appears in the
  // last section without an edit here. Object.keys yields plain strings, which is why that section
  // casts each name to a known variant.
  const { colors, textVariants } = useTheme();
  // Begins partly filled, so that both filled and empty boxes are visible at once.
  const [code, setCode] = useState('12');
  // Three of four digits, so one more completes it. This field has no onFilled handler, so
  // completing it leaves the echoed code as it was.
  const [pin, setPin] = useState('123');
  // Set only by the first code field once it is full. The echo line puts it in quotes, so that an
  // empty value still shows as "".
  const [filled, setFilled] = useState('');
  const [range, setRange] = useState('1W');
  const [tab, setTab] = useState('Open');
  // Index of the chosen radio, 0 or 1. The third radio is disabled and fixed as unselected, so it
  // takes no part in this.
  const [choice, setChoice] = useState(0);
  // Drives two checkboxes in opposite senses: one is checked exactly when the other is not, and
  // pressing either swaps both.
  const [agreed, setAgreed] = useState(true);
  const [presses, setPresses] = useState(0);
  // The updater form matters because "Place order" hands this function over 1.5 seconds after the
  // press, from an older render. If the count was 3 then and two more presses came in between, it
  // goes from 5 to 6, not back to 4. It also serves as the change handler of controls whose value
  // is fixed, where the argument is ignored and only the call is counted. The disabled radio has
  // it too, so a press that got through would show in the number.
  const count = () => setPresses((before) => before + 1);

  // The scroll view takes its background from the theme, so the toggles at the top recolour the
  // page behind the samples as well. The error code field and the segments in three scripts get
  // constant values, so using them raises the count while the value passed in stays put.
  return (
    <ScrollView style={{ backgroundColor: colors.surfacePage }}>
      <Box padding="pageGutter" gap="space6">
        <ThemeToggle compact />
        <ThemeToggle embedded />
        <Text testID="presses">{`${presses} presses, filled "${filled}"`}</Text>

        <Section title="Buttons">
          <Row>
            <Button title="Primary" onPress={count} />
            <Button title="Secondary" variant="secondary" />
            <Button title="Ghost" variant="ghost" />
            <Button title="Following" icon="check" variant="following" size="sm" />
            <Button title="Danger" variant="danger" size="sm" />
            <Button title="Disabled" disabled size="sm" />
            <Button title="Loading" icon="bell" loading size="sm" />
          </Row>
          <Box flexDirection="row" gap="space2">
            <Button title="Yes" icon="arrowUp" variant="yes" style={{ flex: 1 }} />
            <Button title="No" variant="no" style={{ flex: 1 }} />
          </Box>
          <Button title={LONG} icon="wallet" size="lg" />
          <Row>
            <Button title={HINDI} size="sm" variant="secondary" />
            <Button title={GUJARATI} size="sm" />
          </Row>
        </Section>

        <Section title="Raised buttons">
          <RaisedButton title="Continue" size="lg" onPress={count} />
          <RaisedButton
            title="Place order"
            progress
            onPressWithNext={(release) => setTimeout(() => release(count), 1500)}
          />
          <Box flexDirection="row" gap="space2">
            <RaisedButton title="Yes ₹6.50" variant="yes" style={{ flex: 1 }} />
            <RaisedButton title="No ₹3.50" variant="no" style={{ flex: 1 }} />
          </Box>
          <Box flexDirection="row" gap="space2">
            <RaisedButton title="Yes" variant="yesSoft" style={{ flex: 1 }} />
            <RaisedButton title="No" variant="noSoft" style={{ flex: 1 }} />
            <RaisedButton title="Yes" variant="yesOutline" style={{ flex: 1 }} />
            <RaisedButton title="No" variant="noOutline" style={{ flex: 1 }} />
          </Box>
          <Row>
            <RaisedButton title="Neutral" variant="neutral" size="sm" stretch={false} />
            <RaisedButton title="Soft" variant="neutralSoft" size="sm" stretch={false} />
            <RaisedButton title="Brand" variant="brandSoft" size="sm" stretch={false} />
            <RaisedButton title="Danger" variant="danger" size="sm" stretch={false} />
            <RaisedButton title="Disabled" disabled size="sm" stretch={false} />
            <RaisedButton title="Loading" loading size="sm" stretch={false} />
          </Row>
          <RaisedButton title={LONG} />
        </Section>

        <Section title="Icon buttons">
          <Row>
            <IconButton icon="search" variant="ghost" size="sm" accessibilityLabel="Search" />
            <IconButton icon="share" accessibilityLabel="Share" />
            <IconButton icon="bell" variant="notif" accessibilityLabel="Notifications" />
            <IconButton icon="close" variant="danger" size="lg" accessibilityLabel="Close" />
          </Row>
        </Section>

        <Section title="Segments">
          <SegmentedControl options={TABS} value={tab} onChange={setTab} />
          <SegmentedControl options={RANGES} value={range} onChange={setRange} density="compact" />
          <SegmentedControl options={TABS} value={tab} onChange={setTab} accent />
          <SegmentedControl options={TABS} value={tab} onChange={setTab} variant="underline" />
          <SegmentedControl
            options={[LONG, HINDI, GUJARATI].map((label) => ({ value: label, label }))}
            value={HINDI}
            onChange={count}
          />
        </Section>

        <Section title="Fields">
          <OtpInput value={code} onChange={setCode} onFilled={setFilled} />
          <OtpInput value={pin} onChange={setPin} length={4} masked centered />
          <OtpInput value="12" onChange={count} length={4} error />
          <TextField label="Amount" placeholder="₹100" />
          <TextField label="UPI ID" defaultValue="asha@bank" error="This UPI ID does not exist" />
          <TextField label="Name" defaultValue={HINDI} editable={false} />
        </Section>

        <Section title="Choices">
          <Box>
            <Radio
              label="At a price"
              description="Waits until somebody agrees"
              selected={choice === 0}
              onPress={() => setChoice(0)}
            />
            <Radio label={LONG} selected={choice === 1} onPress={() => setChoice(1)} />
            <Radio label="Not today" description="Closed" disabled selected={false} onPress={count} />
            <Checkbox label="I am 18 or older" checked={agreed} onPress={() => setAgreed(!agreed)} />
            <Checkbox label={GUJARATI} checked={!agreed} onPress={() => setAgreed(!agreed)} />
          </Box>
        </Section>

        <Section title="Cards and icons">
          <Card>
            <Text variant="cardTitle">Plain card</Text>
          </Card>
          <Card variant="elevated" padding="cardPadding">
            <Text>Elevated card</Text>
          </Card>
          <Row>
            {iconNames.map((name) => (
              <Icon key={name} name={name} />
            ))}
          </Row>
        </Section>

        <Section title="Type">
          {Object.keys(textVariants).map((name) => (
            <Text key={name} variant={name as 'body'} numberOfLines={1}>
              {`${name} ₹1,234.50 राशि રકમ`}
            </Text>
          ))}
        </Section>
      </Box>
    </ScrollView>
  );
}
