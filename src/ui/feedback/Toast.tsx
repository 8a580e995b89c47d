import { Box } from '../primitives';
import { AlertMessage, type AlertMessageProps } from './AlertMessage';

type Props = Pick<AlertMessageProps, 'kind' | 'children' | 'actionLabel' | 'onAction'>;

/** An alert set in from both edges of the screen. */
export const Toast = (props: Props) => (
  <Box paddingHorizontal="pageGutter">
    <AlertMessage {...props} />
  </Box>
);
