import type { AccountError, StepData } from '@kestrelvane/account_client';
import type { VerifyCodeAction } from '@kestrelvane/asset_lib';
import type { CodeIds, CodeKind, VerifyAnswer } from '../verifyKinds';

export interface CodeInputParams {
  /**
   * Codes to ask for; by default the authenticator's. A new array means that the next step has
   * begun.
   */
  verifyTypes: readonly CodeKind[];
  /** Ids of the codes that the service has sent. */
  codeIds: CodeIds;
  /**
   * Token that authorises sending a code again. Absent for signed-in users: their account token is
   * used.
   */
  tokenData: StepData['verification_code_token_data'];
  /** The operation that the codes confirm. */
  action: VerifyCodeAction;
  verify: (answer: VerifyAnswer) => void;
  /** The error when the last codes were wrong. */
  verify_failed: AccountError | undefined;
  account: string;
  /** Called when the page closes, for whatever reason. */
  cancel: () => void;
}
