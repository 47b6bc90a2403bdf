import { useAtomValue } from 'jotai';
import { useRef, useState } from 'react';
import { VERIFICATION_CODE_LENGTH } from '@/domain/account';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { getNumberDigitsOnly } from '@/domain/utils/text';
import { validateEmailAddress, validateVerificationCode } from '@/domain/utils/validation';
import { useOneAtATime } from './useOneAtATime';

export type EmailCodeStep = 'address' | 'code' | 'done';

type Options = {
  initialAddress?: string;
  /** What keeps the address from being sent; by default, that it is none. */
  findMistake?: (address: string) => string;
  /** Has a code mailed, and answers which step comes next, if another does. */
  send: (address: string) => Promise<EmailCodeStep | undefined>;
  /** Trades the code for what it is wanted for, and answers likewise. */
  check: (code: string, address: string) => Promise<EmailCodeStep | undefined>;
  /** What the player reads when `send` or `check` fails; they stay on their step. */
  explain: (failure: unknown) => string;
};

/** Proves an e-mail address by a code that is mailed to it: one request at a time, and none once it is done. */
export function useEmailCode({ initialAddress = '', findMistake, send, check, explain }: Options) {
  const texts = useAtomValue(serverTextDictAtom);
  const [step, setStep] = useState<EmailCodeStep>('address');
  const [address, setAddress] = useState(initialAddress);
  const [code, setCode] = useState('');
  const [error, setError] = useState('');
  const [doing, setDoing] = useState<ServerTextKey>(ServerTextKey.SENDING);
  const { run: runAlone, isRunning } = useOneAtATime();
  // Whoever shows the steps may take a moment to close them.
  const isDone = useRef(false);

  const run = (action: () => Promise<EmailCodeStep | undefined>) =>
    runAlone(async () => {
      if (isDone.current) return;
      setError('');
      try {
        const next = await action();
        isDone.current = next === 'done';
        if (next) setStep(next);
      } catch (failure) {
        setError(explain(failure));
      }
    });

  const sendCode = async () => {
    if (isRunning) return;
    const addressMistake = () =>
      validateEmailAddress(address) ? '' : texts[ServerTextKey.ENTER_VALID_EMAIL];
    const mistake = findMistake ? findMistake(address) : addressMistake();
    setError(mistake);
    if (mistake) return;
    setDoing(ServerTextKey.SENDING);
    await run(() => send(address));
  };

  // The last digit, a paste and the button may all ask; a code works once.
  const checkCode = async (typed = code) => {
    if (isRunning) return;
    const isValid = validateVerificationCode(typed);
    setError(isValid ? '' : texts[ServerTextKey.INVALID_VERIFICATION_CODE]);
    if (!isValid) return;
    setDoing(ServerTextKey.VERIFYING);
    await run(() => check(typed, address));
  };

  return {
    step,
    error,
    setError,
    isRunning,
    busyText: `${texts[doing]}...`,
    run,
    sendCode,
    checkCode: () => checkCode(),
    clearCode: () => setCode(''),
    backToAddress() {
      setError('');
      setStep('address');
    },
    addressInput: {
      autoCapitalize: 'none',
      autoComplete: 'email',
      inputMode: 'email',
      textContentType: 'emailAddress',
      value: address,
      onChangeText(text: string) {
        // The code proves the address that it is on its way to.
        if (!isRunning) setAddress(text.replace(/\s/g, ''));
      },
    },
    codeInput: {
      autoFocus: true,
      inputMode: 'numeric',
      value: code,
      onChangeText(text: string) {
        const typed = getNumberDigitsOnly(text);
        if (code.length === VERIFICATION_CODE_LENGTH && typed.length > code.length) return;
        const digits = typed.slice(0, VERIFICATION_CODE_LENGTH);
        setCode(digits);
        if (digits.length === VERIFICATION_CODE_LENGTH && digits !== code) void checkCode(digits);
      },
    },
  } as const;
}
