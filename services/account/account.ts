/*
 * Creates one set of operations and passes it to the parts that work with it, then sets up the
 * remaining parts, which need only the services.
 */
import type { Services } from '../core/services';
import { authenticators } from './authenticators';
import { bindings } from './bindings';
import { createOperations } from './operations';
import { passwords } from './passwords';
import { profile } from './profile';
import { profilePictures } from './profilePictures';
import { signedInCalls } from './signedInCalls';
import { signIn } from './signIn';
import { verificationCodes } from './verificationCodes';

export function account(services: Services): void {
  const operations = createOperations(services);
  // These five parts receive the same `operations` object, not one each.
  for (const part of [signIn, signedInCalls, passwords, authenticators, bindings]) {
    part(services, operations);
  }
  for (const part of [verificationCodes, profile, profilePictures]) part(services);
}
