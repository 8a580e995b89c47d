import { useState } from 'react';

import { type ToastApi, useToast } from '@/core/show';

import { useStillHere } from '../useStillHere';

/** The toasts of a form. To a user who has left it the reason of a failure alone would say nothing, so it is named. */
export function useFormToast(form: string) {
  const toast = useToast();
  const isHere = useStillHere();
  const show: ToastApi['show'] = (message, kind) => {
    if (kind === 'error' && !isHere()) toast.showWithAction({ message, kind, about: form });
    else toast.show(message, kind);
  };
  return { show, isHere };
}

/** Why what the form has sent failed: a line on it, and for a user who has left it meanwhile a toast. */
export function useFormFailure(form: string) {
  const { show, isHere } = useFormToast(form);
  const [failure, setFailure] = useState<string | null>(null);
  const tellFailure = (text: string) => {
    setFailure(text);
    if (!isHere()) show(text, 'error');
  };
  return { failure, setFailure, tellFailure, show, isHere };
}
