import { useState } from 'react';

import { useToast } from '@/core/show';

import { useStillHere } from '../useStillHere';

/** Why what the form has sent failed: a line on it, and for a user who has left it meanwhile a toast. */
export function useFormFailure() {
  const toast = useToast();
  const isHere = useStillHere();
  const [failure, setFailure] = useState<string | null>(null);
  const tellFailure = (text: string) => {
    setFailure(text);
    if (!isHere()) toast.show(text, 'error');
  };
  return { failure, setFailure, tellFailure, isHere };
}
