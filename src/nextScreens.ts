/** On the phone all code is there. */
export {};
