/*
 * Chooses between the email and the phone prompt, and draws nothing while `contact` is null.
 */
import { useTranslation } from 'react-i18next';

import { EmailLinkPrompt } from '@/features/sign-in/EmailLinkPrompt';
import { PhoneLinkPrompt } from '@/features/sign-in/PhoneLinkPrompt';

import type { MissingContact } from './payRefusal';

interface Props {
  contact: MissingContact | null;
  onClose: () => void;
}

/** Asks for what a withdrawal needs. The user then presses its button again. */
export function ContactPrompt({ contact, onClose }: Props) {
  const { t } = useTranslation();
  // A contact that is linked and a prompt that is closed end alike: the parent only hears
  // `onClose`.
  const ends = { onLinked: onClose, onClose };
  if (contact === 'email') return <EmailLinkPrompt body={t('auth.withdrawNeedsEmail')} {...ends} />;
  return contact && <PhoneLinkPrompt body={t('auth.withdrawNeedsPhone')} {...ends} />;
}
