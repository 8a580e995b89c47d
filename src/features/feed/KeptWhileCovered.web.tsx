import { memo, type ReactNode, Suspense, use, useLayoutEffect, useState } from 'react';

import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';

/** No real promise: React waits for it anew at each drawing, and it would hold every screen that ever waited. */
// oxlint-disable-next-line unicorn/no-thenable -- nobody awaits it
const NEVER: PromiseLike<never> = { then: () => NEVER };

function Held({ held, children }: { held: boolean; children: ReactNode }) {
  if (held) use(NEVER);
  return children;
}

interface StillProps {
  inFront: boolean;
  children: ReactNode;
}

/** Drawn anew without a size, a list would forget how high it was, and with it the place where the user stood. */
const Still = memo(
  ({ children }: StillProps) => children,
  (_shown, { inFront }) => !inFront,
);

/**
 * Draws and measures nothing while another screen covers this one. In a browser a covered screen has no size: a long
 * list would find room for all of its rows there, or measure for ever.
 */
export function KeptWhileCovered({ children }: { children: ReactNode }) {
  const inFront = useOptionalIsFocused();
  const [covered, setCovered] = useState(!inFront);
  // oxlint-disable-next-line react/set-state-in-effect -- everything inside has to hear first that it is covered
  useLayoutEffect(() => setCovered(!inFront), [inFront]);
  return (
    <Suspense>
      <Held held={covered && !inFront}>
        <Still inFront={inFront}>{children}</Still>
      </Held>
    </Suspense>
  );
}
