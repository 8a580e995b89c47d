/*
 * Shows the input controls in working order, with local state behind those that need it.
 * InputsSection holds the chosen amount, the slider level and the code, and passes each down with
 * its setter, so the parent's state is what the control shows. SelectionControls does the same for
 * the radios and checkboxes, which keeps a press there from rendering the rest of the section
 * again. Nothing leaves the page, and the state is lost when it unmounts.
 */
import { useState } from 'react';

import { Button } from '@/ui/buttons/Button';
import { IconButton } from '@/ui/buttons/IconButton';
import { GameSlider } from '@/ui/controls/GameSlider';
import { QuickPickChip } from '@/ui/controls/QuickPickChip';
import { TradeButton } from '@/ui/controls/TradeButton';
import { Checkbox } from '@/ui/inputs/Checkbox';
import { OtpInput } from '@/ui/inputs/OtpInput';
import { Radio } from '@/ui/inputs/Radio';
import { TextField } from '@/ui/inputs/TextField';
import { Box, Text } from '@/ui/primitives';

import { GalleryCard, GallerySection, Samples } from './GallerySection';

/**
 * The label doubles as the value: a chip is selected when its text equals the state, so the
 * starting '₹500' must match an entry exactly.
 */
const AMOUNTS = ['₹100', '₹500', '₹1K'];
const SIZES = ['sm', 'md', 'lg'] as const;
/**
 * Each entry becomes a row with one button per size. The danger row gets one more, the notif bell,
 * which makes ten buttons from three entries and three sizes.
 */
const ICON_BUTTONS = [
  { icon: 'search', variant: 'ghost', label: 'Search' },
  { icon: 'bell', variant: 'filled', label: 'Alerts' },
  { icon: 'close', variant: 'danger', label: 'Delete' },
] as const;

/**
 * The method is the identity that is compared and stored; the other fields are spread onto the
 * Radio as they are, so a new field here becomes a prop there.
 */
const PAYMENT_METHODS = [
  { method: 'upi', label: 'UPI', description: 'Pay instantly via any UPI app.' },
  { method: 'card', label: 'Card', description: 'Visa, Mastercard, RuPay.' },
  { method: 'netBanking', label: 'Net banking', description: 'All major banks.' },
];

/**
 * The disabled checkbox is fixed at checked with an empty handler, so it has no state of its own.
 */
function SelectionControls() {
  // One string for the whole group means that choosing 'card' deselects 'upi' in the same update,
  // with no second flag to clear.
  const [paymentMethod, setPaymentMethod] = useState('upi');
  // Checkboxes are independent of one another, so each has its own boolean and its press stores
  // the opposite of the value last rendered.
  const [ofAge, setOfAge] = useState(true);
  const [updates, setUpdates] = useState(false);
  return (
    <GalleryCard
      title="Selection controls"
      caption="Radio and checkbox rows keep the 44pt touch target even when the label wraps."
    >
      <Text variant="micro">Radio group</Text>
      <Box role="radiogroup" aria-label="Payment method">
        {PAYMENT_METHODS.map(({ method, ...row }) => (
          <Radio
            key={method}
            {...row}
            selected={method === paymentMethod}
            onPress={() => setPaymentMethod(method)}
          />
        ))}
      </Box>
      <Text variant="micro">Checkboxes</Text>
      <Box>
        <Checkbox label="I'm 18+ and a citizen of India." checked={ofAge} onPress={() => setOfAge(!ofAge)} />
        <Checkbox label="Send me product updates." checked={updates} onPress={() => setUpdates(!updates)} />
        <Checkbox
          label="Disabled example"
          description="Matches the design's subdued state."
          checked
          disabled
          onPress={() => {}}
        />
      </Box>
    </GalleryCard>
  );
}

export function InputsSection() {
  // Separate from the slider's level below: picking a chip does not move the slider, though both
  // speak of amounts.
  const [amount, setAmount] = useState('₹500');
  const [level, setLevel] = useState(50);
  // Starts empty, and OtpInput gets it back as value after each change it reports.
  const [code, setCode] = useState('');
  return (
    <GallerySection title="Inputs" subtitle="Trade buttons, chips, slider, fields, radios, checkboxes">
      <Samples>
        <Button title="Primary" variant="primary" />
        <Button title="Danger" variant="danger" />
      </Samples>
      <Box flexDirection="row" gap="space2">
        <TradeButton side="yes" price={5.6} />
        <TradeButton side="no" price={4.4} />
      </Box>
      <Text variant="micro">Icon buttons</Text>
      {ICON_BUTTONS.map(({ icon, variant, label }) => (
        <Samples key={icon}>
          {SIZES.map((size) => (
            <IconButton key={size} icon={icon} variant={variant} size={size} accessibilityLabel={label} />
          ))}
          {variant === 'danger' && (
            <IconButton icon="bell" variant="notif" accessibilityLabel="Notifications" />
          )}
        </Samples>
      ))}
      <Samples>
        {AMOUNTS.map((label) => (
          <QuickPickChip
            key={label}
            label={label}
            selected={label === amount}
            onPress={() => setAmount(label)}
          />
        ))}
      </Samples>
      <GameSlider
        value={level}
        onChange={setLevel}
        labels={['₹100', '₹10,000']}
        accessibilityLabel="Amount"
      />
      <TextField label="Phone" placeholder="+91 …" />
      <OtpInput value={code} onChange={setCode} />
      <SelectionControls />
    </GallerySection>
  );
}
