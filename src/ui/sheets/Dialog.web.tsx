import { useCallback, useLayoutEffect, useRef } from 'react';
import { Modal, type ModalProps } from 'react-native';

import { useCloseOnBack } from './useCloseOnBack';

interface Props extends Omit<ModalProps, 'onRequestClose'> {
  onRequestClose?: () => void;
}

/** A modal that Escape closes from the first moment; the kit's own listens only once it has slid in. */
export function Dialog({ onRequestClose, ...props }: Props) {
  const latest = useRef(onRequestClose);
  useLayoutEffect(() => {
    latest.current = onRequestClose;
  });
  // Always the same function: what lies on top stays there however often it is drawn.
  const close = useCallback(() => latest.current?.(), []);
  useCloseOnBack(props.visible ?? true, close);
  return <Modal {...props} />;
}
