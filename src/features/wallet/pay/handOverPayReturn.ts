/** Only web pages stand in several windows. */
export const handOverPayReturn = () => Promise.resolve(false);
