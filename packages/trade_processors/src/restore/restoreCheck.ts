/*
 * Builds the results of restore checks, either from an error text or as a refusal without a
 * message.
 */
import { type Observable, of } from 'rxjs';

export interface RestoreCheckResult {
  result: boolean;
  msg?: string;
}

export const notRestorable = (): Observable<RestoreCheckResult> => of({ result: false });

export const toCheckResult = (error: string | undefined): RestoreCheckResult =>
  error ? { result: false, msg: error } : { result: true };
