/** Only a web page can have been opened by the app. */
export const handOverPayReturn = () => false;
