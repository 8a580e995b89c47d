import { Modal, type ModalProps } from 'react-native';

import { forgetTaps, useTellOpen } from '../doubleTap';
import { DialogShield } from './DialogShield';

/** A modal over the whole app. */
export function Dialog({ onRequestClose, children, ...props }: ModalProps) {
  const open = props.visible ?? true;
  useTellOpen(open);
  return (
    <Modal
      {...props}
      onRequestClose={(event) => {
        forgetTaps(); // the back button tells only the dialog
        onRequestClose?.(event);
      }}
    >
      {children}
      <DialogShield open={open} />
    </Modal>
  );
}
