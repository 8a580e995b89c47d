/*
 * Checks the form's two steps: affiliateDraftErrors judges the text as typed, and
 * affiliateDraftToBody turns a valid draft into what is sent. Each case changes a few fields of
 * one valid draft, so an error can come only from those fields.
 */
import { affiliateDraftErrors, affiliateDraftToBody, emptyAffiliateDraft } from './affiliateDraft';

/**
 * The spaces around the name and the size are deliberate: both steps have to trim them.
 */
const valid = {
  name: ' Asha ',
  email: 'asha@example.com',
  mobile: '98765 43210',
  state: 'Gujarat',
  city: 'Surat',
  channel: 'telegram',
  otherChannel: '',
  communitySize: ' 1200 ',
  communityName: 'Surat traders',
  communityUrl: 't.me/surat',
};

test.each<[string, object, object | null]>([
  ['all filled in', {}, null],
  ['the longest name', { name: ` ${'n'.repeat(120)} ` }, null],
  ['a longer name', { name: 'n'.repeat(121) }, { name: 'invalid' }],
  ['an address without a domain', { email: 'asha@example' }, { email: 'invalid' }],
  ['a short number', { mobile: '1234567' }, { mobile: 'invalid' }],
  ['an unknown channel', { channel: 'radio' }, { channel: 'invalid' }],
  ['another channel, not named', { channel: 'other', otherChannel: ' ' }, { otherChannel: 'required' }],
  ['a size with a comma', { communitySize: '1,200' }, { communitySize: 'invalid' }],
])('application: %s', (_case, fields, errors) => {
  expect(affiliateDraftErrors({ ...valid, ...fields })).toEqual(errors);
});

test('an empty form lacks everything but the other channel', () => {
  const errors = affiliateDraftErrors(emptyAffiliateDraft()) ?? {};
  // Of the ten fields only otherChannel is passed over, because the blank channel is not 'other'.
  expect(Object.keys(errors)).toHaveLength(9);
  expect(errors).not.toHaveProperty('otherChannel');
});

test('what is sent is trimmed, with the size as a number and another channel only where it counts', () => {
  // With the channel 'telegram' the body has no otherChannel, so it is taken out of the expected
  // value.
  const { otherChannel: _none, ...sent } = valid;
  expect(affiliateDraftToBody(valid)).toEqual({ ...sent, name: 'Asha', communitySize: 1200 });
  const other = { ...valid, channel: 'other', otherChannel: ' Radio ' };
  expect(affiliateDraftToBody(other)).toMatchObject({ otherChannel: 'Radio' });
});
