/*
 * Draws whichever step of a PIN dialogue `flow` is in: a title, an explanation, the boxes and
 * perhaps an error and a link. The last digit submits by itself, there being no button; `flow`
 * then answers with a new step or an error, and an error may bring the focus back.
 * `usePinErrorText` words the errors and is exported for use outside this body.
 */
import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { OtpInput, type OtpInputHandle } from '@/ui/inputs/OtpInput';
import { Box, Text } from '@/ui/primitives';

import { ErrorLine } from './ErrorLine';
import { PROMPT_TITLE_ID } from './PromptCard';
import { TextLink } from './TextLink';
import type { PinFlow, PinFlowError, PinStep } from './usePinFlow';

/**
 * `satisfies` makes a step without a title a type error, while `as const` keeps the exact keys for
 * `t`.
 */
const TITLES = {
  enter: 'auth.pinEnterTitle',
  current: 'auth.pinCurrentTitle',
  code: 'auth.pinCodeTitle',
  new: 'auth.pinNewTitle',
  confirm: 'auth.pinConfirmTitle',
} as const satisfies Record<PinStep, string>;

/**
 * Just the errors that one fixed text can tell. Those with a message, a count or two sentences are
 * worded in `usePinErrorText`.
 */
const ERRORS = {
  locked: 'auth.pinLocked',
  mismatch: 'auth.pinMismatch',
  wrongCode: 'auth.incorrectCode',
  noEmail: 'auth.pinResetNoEmail',
  notRemembered: 'auth.pinNotRemembered',
  offline: 'auth.checkInternetConnection',
} as const;

/**
 * A hook, so it must be called on every render, with `null` when there is no error.
 */
export function usePinErrorText(error: PinFlowError | null): string | null {
  const { t } = useTranslation();
  if (!error) return null;
  if (error.kind === 'other') return error.message || t('auth.pleaseTryAgain');
  if (error.kind === 'maybeReset') return `${t('auth.mayHaveWorked')} ${t('auth.tryNewPinOrCode')}`;
  // The kinds handled above and below are ruled out first, which leaves those that `ERRORS` lists.
  // A new kind needs an entry there or a branch of its own, or this lookup no longer type-checks.
  if (error.kind !== 'incorrect' && error.kind !== 'maybeChanged') return t(ERRORS[error.kind]);
  const { attemptsLeft } = error;
  // Here an unknown count is `null`; 0 is a real count and is told. With 2 left, the sentence is
  // followed by a space and the text for 2.
  const attempts = attemptsLeft === null ? '' : ` ${t('auth.attemptsRemaining', { count: attemptsLeft })}`;
  if (error.kind === 'incorrect') return t('auth.pinIncorrect') + attempts;
  return `${t('auth.mayHaveWorked')}${attempts} ${t('auth.tryNewPin')}`;
}

interface Props {
  flow: PinFlow;
  /** Of the first step. */
  enterTitle?: string;
  enterBody?: string;
  /** What comes before the word of a code that was sent. */
  codeNews?: string;
  centered?: boolean;
}

/** One step of a PIN dialogue. */
export function PinFlowBody({ flow, enterTitle, enterBody, codeNews, centered = false }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { step, error } = flow;
  const errorText = usePinErrorText(error);
  const input = useRef<OtpInputHandle>(null);

  // The last digit closed the keyboard; digits that were refused, or never arrived, are typed again at once.
  const isSent = useRef(false);
  // Answers only an error that follows a submit from this body: one that is there at mounting, or
  // comes from asking for a code, leaves the focus alone. The mark is cleared at once, so one
  // submit moves the focus at most once. A lock does not call the keyboard back.
  useEffect(() => {
    if (!error || !isSent.current) return;
    isSent.current = false;
    if (error.kind !== 'locked') input.current?.focusFirst();
  }, [error]);
  // The mark is set before `submit`, so that it is already there when the error is drawn.
  const send = (digits: string) => {
    isSent.current = true;
    void flow.submit(digits);
  };

  // `enterTitle` counts in the first step only, and an empty one falls back to the standard title.
  // The boxes' spoken label stays the standard one in either case.
  const title = (step === 'enter' && enterTitle) || t(TITLES[step]);
  // Builds the text of each step and picks one. For a code, `filter` drops a missing `codeNews`,
  // so the sentence stands alone without an empty line before it; with one, the two are on
  // separate lines.
  const body: string | undefined = {
    enter: enterBody,
    current: undefined,
    code: [codeNews, t('auth.pinCodeBody', { destination: flow.resetDestination ?? '' })]
      .filter(Boolean)
      .join('\n'),
    new: t('auth.pinNewBody'),
    confirm: t('auth.pinConfirmBody'),
  }[step];
  const textAlign = centered ? 'center' : 'left';

  // `key={step}` makes new boxes for each step, so `autoFocus` works again and nothing inside them
  // carries over from the PIN before. The mailed code is readable, while PINs are masked.
  // `startReset` serves both links: it asks for the first code and for another one.
  return (
    <Box alignSelf="stretch" style={{ gap: rs(centered ? 20 : 16) }}>
      <Text id={PROMPT_TITLE_ID} variant={centered ? 'h1' : 'h2'} role="heading" textAlign={textAlign}>
        {title}
      </Text>
      {body && (
        <Text variant="body" color="textSecondary" textAlign={textAlign}>
          {body}
        </Text>
      )}
      <OtpInput
        key={step}
        ref={input}
        autoFocus
        length={flow.length}
        masked={step !== 'code'}
        centered={centered}
        value={flow.value}
        onChange={flow.changeValue}
        onFilled={send}
        error={error !== null}
        accessibilityLabel={t(TITLES[step])}
      />
      {errorText && <ErrorLine centered={centered}>{errorText}</ErrorLine>}
      {(flow.canForget || step === 'code') && (
        <Box alignItems={centered ? 'center' : 'flex-start'}>
          <TextLink
            title={t(step === 'code' ? 'auth.pinResendCode' : 'auth.pinForgot')}
            disabled={flow.busy}
            onPress={flow.startReset}
          />
        </Box>
      )}
    </Box>
  );
}
