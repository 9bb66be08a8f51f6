import type { StepAnswer, StepData } from '../AccountStep';
import { KVAccountConfig } from '../KVAccountConfig';
import { encryptVerifier } from './encryptVerifier';
import { type ClientEphemeral, createClientEphemeral, createProof, createVerifier } from './srp';

/** Of the operations that prove a password, the key pair whose public half has been sent. */
export interface SrpContext {
  clientEphemeral?: ClientEphemeral;
}

/** Three frames: a phone draws nothing while it calculates, so its spinner has to come first. */
const SPINNER_MS = 50;
const letSpinnerAppear = () => new Promise<void>((resolve) => setTimeout(resolve, SPINNER_MS));

/** A new pair for each operation. */
export async function createSrpContext() {
  await letSpinnerAppear();
  const clientEphemeral = createClientEphemeral();
  return { srp_A: clientEphemeral.public, context: { clientEphemeral } };
}

/** Puts in place of a password what the service asks for: a proof of it, or its sealed verifier. */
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
    // Without salt, equal passwords would have equal verifiers.
    if (!salt) throw new Error('The service sent no salt for the new password');
    const verifier = createVerifier({ userId, password, salt });
    return key
      ? { ...answer, password_secret: encryptVerifier(key, verifier), key_ver }
      : { ...answer, password_secret: encryptVerifier(KVAccountConfig.RSAPublicKey, verifier) };
  }
  return answer;
}
