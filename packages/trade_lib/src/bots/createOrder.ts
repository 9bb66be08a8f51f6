import type { Observable } from 'rxjs';
import { notWritten } from '../api/notWritten';
import type { BotAdapterContext } from './BotAdapterContext';
import type { CreateOrderRequest, CreateOrderResult } from './CreateOrderRequest';

/** Gives nothing when nobody is signed in or the key isn't in the vault: then nothing was sent. */
export const createOrder: (
  api: BotAdapterContext,
  request: CreateOrderRequest,
) => Observable<CreateOrderResult | undefined> = notWritten;
