export { Modal as Dialog } from 'react-native';
