/*
 * Takes a withdrawal from request to end: codes are checked, the amount is frozen, and a movement
 * is added to `state.movements`. A timer then raises the movement's status by its age and spends
 * the frozen amount when it finishes. Cancelling releases the amount instead, and is possible only
 * while the status is still "APPLIED". Two hosts share this path and differ in the field that
 * names the coin.
 */
import type { User } from '../account/accountState';
import { checkCode, invalidateCodes, sendCode } from '../account/codes';
import { shownTime, simulatedNow } from '../clock';
import { freeze, spendFrozen, unfreeze } from '../coinBalances';
import { decimalText, positiveAmount } from '../core/amounts';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { anything, filledText, type Reader, record, text } from '../core/shapes';
import { nextId } from '../ids';
import type { Movement, ServicesState, VaultKey } from '../state';
import { coinOfChain } from './coins';

/**
 * A missing or null field becomes an empty string, which `checkCodes` treats as a code that wasn't
 * given.
 */
const optionalText: Reader<string> = (value, name) => text(value ?? '', name);
const readWithdrawal = record({
  exchange: filledText,
  address: filledText,
  tag: optionalText,
  amount: positiveAmount,
  sms_code: optionalText,
  email_code: optionalText,
  note: anything,
});

const MISSING_CODE = -30;

/** The statuses of a withdrawal after "APPLIED", each with the seconds after which it is reached. */
const statusTimes = [
  [10, 'APPROVED'],
  [20, 'REMITTED'],
  [60, 'FINISHED'],
] as const;

export function advanceWithdrawals(state: ServicesState): void {
  for (const movement of state.movements) {
    const hasEnded = movement.status === 'FINISHED' || movement.status === 'CANCELED';
    // Ended withdrawals must be skipped. Otherwise a finished one would spend its amount again
    // every second, and a cancelled one would get a new status from its age.
    if (movement.type !== 'withdraw' || hasEnded) continue;
    const age = (simulatedNow(state) - movement.startedAt) / 1000;
    // Picks the last step whose time has come, which needs `statusTimes` in ascending order. At 25
    // seconds that is "REMITTED"; a late call can go from "APPLIED" straight to "FINISHED". Before
    // 10 seconds no step matches and the status stays.
    movement.status = statusTimes.findLast(([seconds]) => age >= seconds)?.[1] ?? movement.status;
    const key = state.keys.find(({ id }) => id === movement.keyId);
    if (movement.status === 'FINISHED' && key) {
      spendFrozen(key.balances, coinOfChain(movement.currency), movement.amount);
    }
  }
}

/**
 * The transaction id and the confirmations appear only once the movement has the status
 * "FINISHED"; until then they are empty and 0.
 */
export const movementRecord = (state: ServicesState, movement: Movement) => ({
  id: movement.id,
  txid: movement.status === 'FINISHED' ? `tx-${movement.id}` : '',
  currency: movement.currency,
  timestamp: shownTime(state, movement.startedAt),
  type: movement.type,
  amount: decimalText(movement.amount),
  fee: { cost: '0' },
  address: movement.address,
  tag: movement.tag,
  status: movement.status,
  internal: false,
  confirmations: movement.status === 'FINISHED' ? 3 : 0,
});

function checkCodes(
  state: ServicesState,
  { account }: User,
  { sms_code, email_code }: ReturnType<typeof readWithdrawal>,
): void {
  // One code is enough, but if both are given, both are checked.
  if (!sms_code && !email_code) refuse(MISSING_CODE, 'a withdrawal needs a code');
  const known = { account, id: undefined, purpose: 'withdraw' };
  if (email_code) checkCode(state, { ...known, kind: 'email', code: email_code });
  // Find out how the user got the last code: clients send a code from a phone call as `sms_code`,
  // too.
  const lastSent = state.codes.findLast(
    (sent) => sent.account === account && sent.kind !== 'email',
  );
  if (sms_code) checkCode(state, { ...known, kind: lastSent?.kind ?? 'sms', code: sms_code });
}

/**
 * Receives withdrawals from the operator's exchange. Each needs a code that was sent to the user.
 */
export function withdrawals({ router, state, log, everySecond }: Services): void {
  const rules = { access: 'signedAddress' } as const;
  everySecond(() => advanceWithdrawals(state));

  function withdraw(
    user: User,
    key: VaultKey,
    currency: string,
    payload: ReturnType<typeof readWithdrawal>,
  ) {
    // The codes are checked before anything is booked. They are invalidated after `freeze`, so if
    // that throws, this function has not yet used them up.
    checkCodes(state, user, payload);
    // Balances are kept by coin, while the movement keeps the chain's id: "TUSDT" freezes USDT.
    // Spending and cancelling must translate the id in the same way to reach the same balance.
    freeze(key.balances, coinOfChain(currency), payload.amount);
    invalidateCodes(state, user.account, 'withdraw');
    const { address, tag, amount } = payload;
    const id = nextId(state);
    state.movements.push({
      id,
      keyId: key.id,
      type: 'withdraw',
      currency,
      address,
      tag,
      amount,
      startedAt: simulatedNow(state),
      status: 'APPLIED',
    });
    return answer({ id });
  }

  router.post('tradeRPCHost', '/broker/verify_code', rules, ({ user, query }) => {
    const kind = query.get('type') === 'voice' ? 'voice' : 'sms';
    sendCode(state, log, { account: user.account, kind, purpose: 'withdraw' });
    return answer();
  });
  // The body is read twice: first for the field that names the coin, `coin` here and `code` on the
  // other host, then for the fields they share.
  router.post('tradeRPCHost', '/broker/withdraw', rules, ({ user, key, body }) =>
    withdraw(user, key, body(record({ coin: filledText })).coin, body(readWithdrawal)),
  );
  router.post('walletApiHost', '/withdraw/', { access: 'wallet' }, ({ user, key, body }) =>
    withdraw(user, key, body(record({ code: filledText })).code, body(readWithdrawal)),
  );
  router.post('tradeRPCHost', '/broker/cancel_withdraw', rules, ({ key, body }) => {
    const { id } = body(record({ exchange: filledText, id: filledText }));
    // The key's id must match too, so a key can't cancel the withdrawal of another.
    const movement = state.movements.find((each) => each.id === id && each.keyId === key.id);
    // An unknown id gives `undefined` and is refused like a late request. A second cancellation is
    // refused as well, so the amount is released once.
    if (movement?.status !== 'APPLIED') refuse(refusalCode.malformed, 'too late to cancel');
    movement.status = 'CANCELED';
    unfreeze(key.balances, coinOfChain(movement.currency), movement.amount);
    return answer({ id });
  });
}
