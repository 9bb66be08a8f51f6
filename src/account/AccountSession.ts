import type {
  AccountError,
  AccountStep,
  SessionHandler,
  StepData,
} from '@kestrelvane/account_client';
import { isRecord } from '@kestrelvane/trade_lib';
import { concat, defer, map, Observable, reduce, type Subscription, take, throwError } from 'rxjs';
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
  /** Whether the user is signing up: then they enter codes before the password. */
  isSignUp = false;
  /** The running request. Subclasses set it, so that `cancel` can end it. */
  protected subscription?: Subscription;
  private verifySubscription?: Subscription;
  private isCancelled = false;
  private endOperation?: () => void;

  constructor(
    readonly requestVerifyData: RequestVerifyData,
    /** Called when the user closes the captcha. */
    readonly onCancel?: () => void,
  ) {}

  abstract getPassword(): Observable<string>;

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

    this.verifySubscription = this.collectAnswers(step).subscribe({
      next: onResult,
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
    const { require: required = [], data = {}, verify_failed } = step;
    const codeKinds: CodeKind[] = [];
    const codeIds: CodeIds = {};
    const stages: Observable<VerifyAnswer>[] = [];

    for (const kind of required) {
      switch (kind) {
        case VerifyType.email_code:
        case VerifyType.sms_code:
          codeKinds.push(kind);
          codeIds[VerifyCodeKey[kind]] = data[VerifyCodeKey[kind]];
          break;
        case VerifyType.verify_otp:
        case VerifyType.otp_code:
          codeKinds.push(VerifyType.verify_otp);
          break;
        case VerifyType.verify_code:
          codeKinds.push(this.verifyCodeType);
          break;
        default:
          stages.push(defer(() => this.verify(kind, data)));
      }
    }

    if (codeKinds.length) {
      const tokenData = data.verification_code_token_data;
      const codes = this.getVerifyData(codeKinds, tokenData, codeIds, verify_failed);
      const isKindOpen = required.includes(VerifyType.verify_code);
      const answer = isKindOpen
        ? codes.pipe(map((entered) => toGenericCode(this.verifyCodeType, entered)))
        : codes;
      if (this.isSignUp) stages.unshift(answer);
      else stages.push(answer);
    }
    return concat(...stages).pipe(
      reduce<VerifyAnswer, VerifyAnswer>((answers, answer) => ({ ...answers, ...answer }), {}),
    );
  }
}
