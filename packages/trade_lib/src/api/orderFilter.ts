import type { Observable } from 'rxjs';
import type { CreateOrderRequest } from '../bots/CreateOrderRequest';
import type { AdapterContext } from './AdapterContext';
import { notWritten } from './notWritten';

/** Checks a new order against the limits of its pair; fails with the first one that it breaks. */
export const createFilterObservable: (
  api: AdapterContext,
  request: CreateOrderRequest,
) => Observable<true> = notWritten;
