import { randomBytes } from 'node:crypto';
import type { Services } from '../core/services';
import { anyRecord, filledText } from '../core/shapes';
import type { BoundAccount, Requirement } from './accountState';
import { type CodeAction, type CodeKind, checkCode, codeRefusal, sendCode } from './codes';

type Outbox = Pick<Services, 'state' | 'log'>;

/**
 * Returns the kind of code that the client has sent back. Instead of an SMS, the client may have
 * requested a phone call: it then sends the code as `voice_code`.
 */
const kindUsed = (sentKind: CodeKind, answer: Record<string, unknown>): CodeKind =>
  sentKind === 'sms' && answer.voice_code !== undefined ? 'voice' : sentKind;

function sendCodes({ state, log }: Outbox, action: CodeAction, accounts: readonly BoundAccount[]) {
  const token = randomBytes(24).toString('hex');
  state.codeGrants.set(token, { action, accounts });
  return accounts.map((bound) => {
    const sentKind: CodeKind = bound.type === 'email' ? 'email' : 'sms';
    const id = sendCode(state, log, { account: bound.account, kind: sentKind, purpose: token });
    const data = { [`${sentKind}_code_id`]: id, verification_code_token_data: { token } };
    return { account: bound.account, sentKind, data, purpose: token };
  });
}

/**
 * Sends a code to each account, and requires all of them in one step. Set `withoutIds` for the one
 * page of the app that sends no code ids: the newest code of each kind counts then.
 */
export function requireCodes(
  outbox: Outbox,
  action: CodeAction,
  accounts: readonly BoundAccount[],
  { withoutIds = false } = {},
): Requirement[] {
  const wrongCode = accounts.length > 1 ? codeRefusal.oneWrong : codeRefusal.wrong;
  return sendCodes(outbox, action, accounts).map(({ account, sentKind, data, purpose }) => ({
    kind: `${sentKind}_code`,
    data,
    check(body) {
      const answer = body(anyRecord);
      const kind = kindUsed(sentKind, answer);
      const read = (field: string) => filledText(answer[field], field);
      const id = withoutIds ? undefined : read(`${kind}_code_id`);
      const input = { account, kind, purpose, id, code: read(`${kind}_code`) };
      checkCode(outbox.state, input, wrongCode);
    },
  }));
}

/**
 * Requires a verification code without saying whether it was sent by mail or SMS: clients know this
 * from the account.
 */
export function requireAnyCode(
  outbox: Outbox,
  action: CodeAction,
  bound: BoundAccount,
): Requirement[] {
  return sendCodes(outbox, action, [bound]).map(({ account, sentKind, data, purpose }) => ({
    kind: 'verify_code',
    data,
    check(body) {
      const answer = body(anyRecord);
      const kind = kindUsed(sentKind, answer);
      const code = filledText(answer.verify_code ?? answer.voice_code, 'verify_code');
      checkCode(outbox.state, { account, kind, purpose, id: undefined, code });
    },
  }));
}
