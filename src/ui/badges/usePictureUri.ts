import { useState } from 'react';

/** The address of a picture until it fails to load. Another address is tried afresh. */
export function usePictureUri(given: string | null | undefined) {
  const [failed, setFailed] = useState<string | null>(null);
  const uri = given?.trim() || null;
  return {
    uri: uri === failed ? null : uri,
    failed: uri !== null && uri === failed,
    onError: () => setFailed(uri),
  };
}
