import type { AccountError, StepData } from '@kestrelvane/account_client';
import type { VerifyCodeAction } from '@kestrelvane/asset_lib';
import type { CodeIds, CodeKind, VerifyAnswer } from '../verifyKinds';

export interface CodeInputParams {
  /** Left out, the authenticator's code is asked for. A new list tells that the next step has come. */
  verifyTypes: readonly CodeKind[];
  /** Ids of the codes that the service has sent. */
  codeIds: CodeIds;
  /** Lets codes be sent again; left out, the signed-in user's token does. */
  tokenData: StepData['verification_code_token_data'];
  /** What the codes are for. */
  action: VerifyCodeAction;
  verify: (answer: VerifyAnswer) => void;
  /** Why the last codes were refused. */
  verify_failed: AccountError | undefined;
  account: string;
  /** The page has been left, whoever closed it. */
  cancel: () => void;
}
