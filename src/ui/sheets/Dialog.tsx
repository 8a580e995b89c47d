import { Modal, type ModalProps } from 'react-native';

import { useTellClosed } from '../doubleTap';

/** A modal over the whole app. */
export function Dialog(props: ModalProps) {
  useTellClosed(props.visible ?? true);
  return <Modal {...props} />;
}
