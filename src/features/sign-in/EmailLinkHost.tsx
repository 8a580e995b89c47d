import { useState } from 'react';

import { useAuthSession, useEmailLinkRequired } from '@/core/store/auth';

import { EmailLinkPrompt } from './EmailLinkPrompt';
import { useLogOut } from './useLogOut';

/** Insists on an e-mail address while the server asks for one. */
export function EmailLinkHost() {
  const required = useEmailLinkRequired();
  const userId = useAuthSession()?.me.id;
  const [skippedBy, setSkippedBy] = useState<string>();
  const logOut = useLogOut();
  if (!required || skippedBy === userId) return null;
  // The prompt ends by itself: the profile that it loads no longer asks.
  return <EmailLinkPrompt onLinked={() => {}} onLogout={logOut} onSkipForNow={() => setSkippedBy(userId)} />;
}
