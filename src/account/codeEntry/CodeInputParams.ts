import type { AccountError, StepData } from '@kestrelvane/account_client';
import type { VerifyCodeAction } from '@kestrelvane/asset_lib';
import type { CodeIds, CodeKind, VerifyAnswer } from '../verifyKinds';

export interface CodeInputParams {
  /** The kinds of code that the user must enter; by default the authenticator's. */
  verifyTypes: readonly CodeKind[];
  codeIds: CodeIds;
  /**
   * Token that authorises sending a code again. Absent for signed-in users: their account token is
   * used.
   */
  tokenData: StepData['verification_code_token_data'];
  /** The operation that the codes confirm, such as signing in. */
  action: VerifyCodeAction;
  /** Sends the codes. A new function means that the service has asked again. */
  verify: (answer: VerifyAnswer) => void;
  /** The service's error if the codes that the user entered last were wrong. */
  verify_failed: AccountError | undefined;
  account: string;
  /** Called when the page closes, for whatever reason. */
  cancel: () => void;
}
