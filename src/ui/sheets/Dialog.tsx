import { Modal, type ModalProps } from 'react-native';

import { useTellOpen } from '../doubleTap';

/** A modal over the whole app. */
export function Dialog(props: ModalProps) {
  useTellOpen(props.visible ?? true);
  return <Modal {...props} />;
}
