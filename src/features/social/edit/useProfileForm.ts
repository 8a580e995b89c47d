/*
 * Keeps the edit screen's draft and saves it. On each render the draft is laid over the current
 * profile, and the result is both what the screen shows and what save turns into a patch. Problems
 * are told at the field while typing, and as a toast when saving.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import type { MeProfile } from '@/api/me';
import { usePatchMeProfile } from '@/api/usePatchMeProfile';
import {
  isUsernameComplete,
  typedUsernameIssueKey,
  USERNAME_MAX_LENGTH,
  usernameApiErrorKey,
  usernameIssueKey,
} from '@/api/username';
import { getErrorMessage } from '@/core/errors';
import { useStableCallback } from '@/core/useStableCallback';
import { useSafeBack } from '@/navigation/useSafeBack';
import { lockWhile } from '@/ui/inputs/formLock';
import { useFormToast } from '@/ui/inputs/useFormFailure';

import { type ProfileDraft, profilePatch, withDraft } from './profileDraft';

/** The state of the edit screen. */
export function useProfileForm(profile: MeProfile) {
  const { t } = useTranslation();
  const { show, isHere } = useFormToast(t('profile.editProfile'));
  const goBack = useSafeBack();
  const { mutateOnce, isPending: saving } = usePatchMeProfile();
  const [draft, setDraft] = useState<ProfileDraft>({});
  // Merges into the draft held at that moment, so two changes in a row don't undo each other.
  // While a save runs, lockWhile holds changes back, so the screen keeps showing what was sent.
  const change = useStableCallback(
    lockWhile(saving)((part: ProfileDraft) => setDraft((held) => ({ ...held, ...part }))),
  );

  const edited = withDraft(profile, draft);
  const { isUsernameLocked, username } = edited;
  // Looks at the raw draft, since username has already been cleaned of what is to be reported.
  const typedIssue = isUsernameLocked ? null : typedUsernameIssueKey(draft.username ?? '');
  const textOf = (issue: NonNullable<ReturnType<typeof usernameIssueKey>>): string =>
    t(issue, { max: USERNAME_MAX_LENGTH });

  /** Why the username can't be saved as it stands. */
  const refusal = () => {
    if (isUsernameLocked) return null;
    if (!username.trim()) return t('profile.usernameRequired');
    const issue = usernameIssueKey(username);
    return issue && textOf(issue);
  };

  const save = async () => {
    // The check comes first and sends nothing when it fails. The cover over the disabled button
    // relies on it for its message.
    const reason = refusal();
    if (reason) {
      show(reason, 'error');
      return;
    }
    // No promise means no request was started, so there is no answer to wait for or to tell of.
    const sent = mutateOnce(profilePatch(profile, edited));
    if (!sent) return;
    try {
      await sent;
      show('Profile updated', 'success');
      if (isHere()) goBack(); // the user may have left before the answer
    } catch (failure) {
      const known = usernameApiErrorKey(failure);
      show(known ? t(known) : getErrorMessage(failure), 'error');
    }
  };

  return {
    ...edited,
    change,
    usernameError: typedIssue && textOf(typedIssue),
    canSave: (isUsernameLocked || isUsernameComplete(username)) && !saving,
    saving,
    // Drops the promise, as save handles a failed request itself.
    save: () => void save(),
  };
}
