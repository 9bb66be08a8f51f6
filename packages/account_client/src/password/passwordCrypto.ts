import type { StepAnswer, StepData } from '../AccountStep';
import { KVAccountConfig } from '../KVAccountConfig';
import { encryptVerifier } from './encryptVerifier';
import { type ClientEphemeral, createClientEphemeral, createProof, createVerifier } from './srp';

/**
 * The SRP key pair of an operation that proves a password. Its public half has already been sent.
 */
export interface SrpContext {
  clientEphemeral?: ClientEphemeral;
}

/**
 * How long to wait until the spinner is drawn: three frames. The calculation that follows blocks
 * the screen.
 */
const SPINNER_MS = 50;
const letSpinnerAppear = () => new Promise<void>((resolve) => setTimeout(resolve, SPINNER_MS));

/**
 * Creates the SRP key pair that an operation needs to prove a password. Each operation needs a new
 * one.
 */
export async function createSrpContext() {
  await letSpinnerAppear();
  const clientEphemeral = createClientEphemeral();
  return { srp_A: clientEphemeral.public, context: { clientEphemeral } };
}

/**
 * Replaces the password in the answer to a step by what the service requires: a proof, or the
 * encrypted verifier of a new password.
 */
export async function resultHandlerWrapper(
  { password, ...answer }: StepAnswer,
  required: readonly string[],
  stepData: StepData,
  { clientEphemeral }: SrpContext,
): Promise<StepAnswer> {
  if (password === undefined) return answer;
  await letSpinnerAppear();
  const { user_id: userId = '', salt = '', srp_B = '', key, key_ver } = stepData;

  if (required.includes('verify_password')) {
    if (!clientEphemeral) throw new Error('This operation cannot prove a password');
    return { ...answer, client_M: createProof({ userId, password, salt }, clientEphemeral, srp_B) };
  }
  if (required.includes('password_secret')) {
    // Rejects a step without salt: equal passwords would have equal verifiers.
    if (!salt) throw new Error('The service sent no salt for the new password');
    const verifier = createVerifier({ userId, password, salt });
    return key
      ? { ...answer, password_secret: encryptVerifier(key, verifier), key_ver }
      : { ...answer, password_secret: encryptVerifier(KVAccountConfig.RSAPublicKey, verifier) };
  }
  return answer;
}
