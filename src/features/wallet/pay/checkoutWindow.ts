/** On the phone the payment page stands inside the app. */
export const openCheckoutWindow = () => {};
export const closeCheckoutWindow = () => {};
