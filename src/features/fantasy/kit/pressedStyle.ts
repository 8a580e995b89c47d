const PRESSED = { opacity: 0.7 };

/** The look of a card under a finger. */
export const pressedStyle = ({ pressed }: { pressed: boolean }) => (pressed ? PRESSED : null);
