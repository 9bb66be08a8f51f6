import type {
  AccountError,
  AccountStep,
  SessionHandler,
  StepData,
} from '@kestrelvane/account_client';
import { shieldResult } from '@kestrelvane/quilmo_trade_ui';
import { isRecord } from '@kestrelvane/trade_lib';
import {
  concat,
  defer,
  EMPTY,
  map,
  Observable,
  type Observer,
  reduce,
  type Subscription,
  take,
  tap,
  throwError,
} from 'rxjs';
import { getGeeTestAuth } from '../device/nativeHelpers';
import {
  type CodeIds,
  type CodeKind,
  type VerifyAnswer,
  VerifyCodeKey,
  VerifyDataKey,
  VerifyType,
} from './verifyKinds';

/**
 * Opens the page on which the user enters verification codes. The page calls `verify` once, with
 * the codes and their ids.
 */
export type RequestVerifyData = (
  verifyTypes: CodeKind[],
  tokenData: StepData['verification_code_token_data'],
  codeIds: CodeIds,
  verify_failed: AccountError | undefined,
  verify: (answer: VerifyAnswer) => void,
) => void;

const CODES: readonly string[] = [
  VerifyType.email_code,
  VerifyType.sms_code,
  VerifyType.verify_code,
  VerifyType.verify_otp,
  VerifyType.otp_code,
];
const isCode = (kind: string) => CODES.includes(kind);

const CANCELED: AccountError = { code: -10, message: 'Canceled by user' };

/**
 * Whether the user has closed the captcha. The captcha module sends its error code as a text, not
 * as a number.
 */
const isClosedByUser = (failure: unknown) => isRecord(failure) && failure.code === '-10';

/**
 * Moves the entered code to the field `verify_code`. The service expects it there when it has
 * required any code, without saying whether by e-mail or by SMS.
 */
function toGenericCode(kind: 'email_code' | 'sms_code', answer: VerifyAnswer): VerifyAnswer {
  const { [kind]: verify_code, ...others } = answer;
  return verify_code === undefined ? others : { ...others, verify_code };
}

/**
 * One run of an account operation, such as signing in. The service requires proofs in several
 * steps: a captcha, verification codes, the password. The session gets them from the user, one
 * after the other, through the pages that its caller opens.
 */
export abstract class AccountSession {
  /** The kind of code to ask for when the service doesn't say whether by e-mail or by SMS. */
  verifyCodeType: 'email_code' | 'sms_code' = VerifyType.email_code;
  isSignUp = false;
  private subscription?: Subscription;
  private verifySubscription?: Subscription;
  private isCancelled = false;
  private endOperation?: () => void;

  constructor(
    readonly requestVerifyData: RequestVerifyData,
    /** Called when the user closes the captcha. */
    readonly onCancel?: () => void,
  ) {}

  abstract getPassword(): Observable<string>;

  /** Runs the operation until it ends or `cancel` is called. */
  protected run<Result>(
    operation: Observable<Result>,
    observer: Pick<Observer<Result>, 'next' | 'error'>,
  ): void {
    this.subscription = operation
      .pipe(tap({ next: shieldResult, error: shieldResult }))
      .subscribe(observer);
  }

  /** Cancels the operation: it sends no further requests and calls no callback of the screen. */
  cancel(): void {
    this.isCancelled = true;
    this.subscription?.unsubscribe();
    this.verifySubscription?.unsubscribe();
    this.endOperation?.();
  }

  readonly sessionHandler: SessionHandler = (step, onResult, onError) => {
    this.endOperation = () => onError(CANCELED);
    // The user may have left the screen during a request: then the answer must not open a page.
    if (this.isCancelled) return this.endOperation();

    // The service has answered, and the captcha or another page opens.
    shieldResult();
    this.verifySubscription = this.collectAnswers(step).subscribe({
      next: (answer) => {
        // The captcha has closed, and the next request may take long: further presses must not open
        // another page from the one below, which would cancel the operation.
        shieldResult();
        onResult(answer);
      },
      error: (failure: unknown) => {
        if (!isClosedByUser(failure)) return onError(failure);
        this.cancel();
        this.onCancel?.();
      },
    });
  };

  /** Gets a captcha or a password from the user. For verification codes, see `getVerifyData`. */
  verify(kind: string, data: StepData): Observable<VerifyAnswer> {
    switch (kind) {
      case VerifyType.verify_captcha:
        return getGeeTestAuth(data.captcha_data ?? '', data.lang).pipe(
          map((response) => ({ [VerifyDataKey[kind]]: response })),
        );
      case VerifyType.verify_password:
      case VerifyType.password_secret:
        return this.getPassword().pipe(
          take(1),
          map((password) => ({ [VerifyDataKey[kind]]: password })),
        );
      default:
        return throwError(() => ({ code: -1, message: 'verify type not support' }));
    }
  }

  getVerifyData(
    verifyTypes: CodeKind[],
    tokenData: StepData['verification_code_token_data'],
    codeIds: CodeIds,
    verify_failed?: AccountError,
  ): Observable<VerifyAnswer> {
    return new Observable((subscriber) =>
      this.requestVerifyData(verifyTypes, tokenData, codeIds, verify_failed, (answer) => {
        subscriber.next(answer);
        subscriber.complete();
      }),
    );
  }

  private collectAnswers(step: AccountStep): Observable<VerifyAnswer> {
    const { require: required = [], data = {} } = step;
    const codes = this.collectCodes(required.filter(isCode), step);
    const otherProofs = required
      .filter((kind) => !isCode(kind))
      .map((kind) => defer(() => this.verify(kind, data)));
    // New users confirm their e-mail address or phone number before they choose a password.
    const stages = this.isSignUp ? [codes, ...otherProofs] : [...otherProofs, codes];
    return concat(...stages).pipe(
      reduce<VerifyAnswer, VerifyAnswer>((answers, answer) => ({ ...answers, ...answer }), {}),
    );
  }

  private collectCodes(
    required: string[],
    { data = {}, verify_failed }: AccountStep,
  ): Observable<VerifyAnswer> {
    if (required.length === 0) return EMPTY;
    const codeIds: CodeIds = {};
    const codeKinds = required.map((kind): CodeKind => {
      switch (kind) {
        case VerifyType.email_code:
        case VerifyType.sms_code:
          codeIds[VerifyCodeKey[kind]] = data[VerifyCodeKey[kind]];
          return kind;
        case VerifyType.verify_code:
          return this.verifyCodeType;
        default:
          return VerifyType.verify_otp;
      }
    });
    const tokenData = data.verification_code_token_data;
    const codes = this.getVerifyData(codeKinds, tokenData, codeIds, verify_failed);
    return required.includes(VerifyType.verify_code)
      ? codes.pipe(map((answer) => toGenericCode(this.verifyCodeType, answer)))
      : codes;
  }
}
