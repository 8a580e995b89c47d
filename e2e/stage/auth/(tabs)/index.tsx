/*
 * Shows who is signed in and opens the dialogues for the PIN, the e-mail address and the phone
 * number. One state names the open dialogue, so two can never be open together, and both finishing
 * and closing lead back to none.
 */
import { useState } from 'react';

import { EmailLinkPrompt } from '@/features/sign-in/EmailLinkPrompt';
import { PhoneLinkPrompt } from '@/features/sign-in/PhoneLinkPrompt';
import { PinPrompt } from '@/features/sign-in/PinPrompt';
import { useLogOut } from '@/features/sign-in/useLogOut';
import { useAuthSession } from '@/core/store/auth';
import { Button } from '@/ui/buttons/Button';
import { Box, Text } from '@/ui/primitives';

/** Every dialogue that a signed-in user can open about the account. */
export default function Account() {
  // There may be no session, for instance after leaving, so the texts below have something to fall
  // back on.
  const me = useAuthSession()?.me;
  const logOut = useLogOut();
  // A dialogue is mounted only while it is named here, so what was typed is gone when it opens
  // again.
  const [open, setOpen] = useState<'pin' | 'email' | 'phone' | null>(null);
  const close = () => setOpen(null);
  return (
    <Box flex={1} gap="space3" padding="space6" backgroundColor="surfacePage">
      <Text variant="h2">Signed in</Text>
      <Text>{me?.phone ?? 'no number'}</Text>
      <Text>{me?.email ?? 'no address'}</Text>
      <Button title="Change PIN" onPress={() => setOpen('pin')} />
      <Button title="Link email" onPress={() => setOpen('email')} />
      <Button title="Link phone" onPress={() => setOpen('phone')} />
      <Button title="Leave" onPress={logOut} />
      {open === 'pin' && <PinPrompt mode="change" onDone={close} onClose={close} />}
      {open === 'email' && <EmailLinkPrompt onLinked={close} onClose={close} />}
      {open === 'phone' && <PhoneLinkPrompt onLinked={close} onClose={close} />}
    </Box>
  );
}
