/*
 * Runs one address and four damaged copies of it through isTrc20Address; the wrong letter and the
 * swapped pair keep the right shape, so only the checksum can refuse them.
 */
import { isTrc20Address } from './payAmounts';

test.each([
  ['as its owner copied it', 'TWRX2Bx1hbzDwyHPHkSDZwUaz5EoGnwFmn', true],
  ['with one wrong letter', 'TWRX2Bx1hbzDwyHPHkSDZwUaz5EoGnwFmo', false],
  ['with two letters changed over', 'TWRX2Bx1hbzDwyHPHkSDwZUaz5EoGnwFmn', false],
  ['in small letters', 'twrx2bx1hbzdwyhphksdzwuaz5eognwfmn', false],
  ['without its last letter', 'TWRX2Bx1hbzDwyHPHkSDZwUaz5EoGnwFm', false],
])('an address %s', (_case, address, isRight) => {
  expect(isTrc20Address(address)).toBe(isRight);
});
