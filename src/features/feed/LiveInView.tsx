import {
  createContext,
  type ReactNode,
  use,
  useLayoutEffect,
  useMemo,
  useRef,
  useSyncExternalStore,
} from 'react';

import type { ModuleStore } from '@/core/moduleStore';
import { LiveStoreContext } from '@/core/store';

/** Keys of the rows on the screen; null while nobody knows. */
export type RowsInView = ModuleStore<ReadonlySet<string> | null>;

interface Props {
  rows: RowsInView;
  rowKey: string;
  children: ReactNode;
}

const Row = createContext<{ rows: RowsInView; rowKey: string } | null>(null);
const neverChanges = () => () => {};

/** For parts of a row that ask for something of their own. What stands in no list is always in view. */
export function useRowInView(): boolean {
  const row = use(Row);
  return useSyncExternalStore(
    row?.rows.subscribe ?? neverChanges,
    () => row?.rows.get()?.has(row.rowKey) !== false,
    () => true,
  );
}

/**
 * A list draws more rows beyond the screen than on it, and each would be drawn again at every tick of its price. Here
 * such a row hears of live changes only when it comes into view, and then at once.
 */
export function LiveInView({ rows, rowKey, children }: Props) {
  const live = use(LiveStoreContext);
  const key = useRef(rowKey); // the list gives its rows new items, and the subscriptions stay
  useLayoutEffect(() => {
    key.current = rowKey;
  });
  const heard = useMemo(() => {
    if (!live) return live;
    const { subscription } = live;
    const addNestedSub = (tell: () => void) => {
      let missed = false;
      const onChange = () => {
        missed = rows.get()?.has(key.current) === false;
        if (!missed) tell();
      };
      const stopLive = subscription.addNestedSub(onChange);
      const stopRows = rows.subscribe(() => {
        if (missed) onChange();
      });
      return () => {
        stopLive();
        stopRows();
      };
    };
    return { ...live, subscription: { ...subscription, addNestedSub } };
  }, [live, rows]);
  const row = useMemo(() => ({ rows, rowKey }), [rows, rowKey]);
  return (
    <Row value={row}>
      <LiveStoreContext value={heard}>{children}</LiveStoreContext>
    </Row>
  );
}
