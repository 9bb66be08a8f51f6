import { map, type Observable } from 'rxjs';
import { isObject, memberOf } from '../checks/fromOutside';
import { ErrorGenerate } from '../errors/ErrorGenerate';

/**
 * The record in which the operator's services wrap the data of a response. `code` is the number 0
 * after a success, never the text "0".
 */
export interface ResponseEnvelope<T> {
  code?: number;
  /** The code of the response, under the name that some services use instead of `code`. */
  status?: number;
  data: T;
  message?: string;
  msg?: string;
}

/** Plain documents, such as configuration files, aren't wrapped in such a record. */
export type Answer<T> = ResponseEnvelope<T> | T;

/** The error code of a response without content. */
const EMPTY_ANSWER = 3841;

function isEnvelope<T>(
  answer: Answer<T>,
  statusField: 'code' | 'status',
): answer is ResponseEnvelope<T> {
  return isObject(answer) && statusField in answer;
}

function wrapsData<T>(answer: Answer<T>): answer is ResponseEnvelope<T> {
  return Boolean(memberOf(answer, 'data'));
}

function unwrap<T>(answer: Answer<T>): T {
  if (!answer) {
    throw ErrorGenerate.generateError(
      EMPTY_ANSWER,
      `formatter code message error: \n${JSON.stringify(answer)}`,
    );
  }
  for (const statusField of ['code', 'status'] as const) {
    if (!isEnvelope(answer, statusField)) continue;
    if (answer[statusField] === 0) return answer.data;
    throw answer;
  }
  return wrapsData(answer) ? answer.data : answer;
}

/** Emits the data of a response. Fails with the whole response when its code isn't 0. */
export function resolveResponse<T>(answers: Observable<Answer<T>>): Observable<T> {
  return answers.pipe(map(unwrap));
}
