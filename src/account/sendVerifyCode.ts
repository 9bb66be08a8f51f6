import type { StepData } from '@kestrelvane/account_client';
import type { VerifyCodeAction, VerifyCodeType } from '@kestrelvane/asset_lib';
import { ObservableUtils, type ResponseEnvelope } from '@kestrelvane/trade_lib';
import { concatMap, defer, type Observable, of } from 'rxjs';
import { getHostConfig } from '../device/HostConfigManager';
import { AccountManager } from './AccountManager';
import type { CodeIds } from './verifyKinds';

/**
 * Sends a verification code to the user, and emits the code's id. The service provides `tokenData`
 * when it requires a code: its token authorises the request. Without it, the signed-in user's token
 * does.
 */
export function sendVerifyCode(
  action: VerifyCodeAction,
  code_types: VerifyCodeType[],
  language: string,
  tokenData?: StepData['verification_code_token_data'],
): Observable<CodeIds> {
  const address = `${getHostConfig().accountServiceHost}/account/send_verification_code`;
  const authorization = defer(() =>
    tokenData ? of(tokenData.token) : AccountManager.shared.getAccessToken(),
  );
  return authorization.pipe(
    concatMap((Authorization) =>
      ObservableUtils.resolveResponse(
        ObservableUtils.createPostRequestObservable<
          ResponseEnvelope<CodeIds>,
          ResponseEnvelope<CodeIds>
        >(
          address,
          { Authorization, 'Content-Type': 'application/json' },
          { action, language, code_types },
          (answer) => answer,
        ),
      ),
    ),
  );
}
