import type { Observable } from 'rxjs';
import type { AdapterContext } from './AdapterContext';
import { notWritten } from './notWritten';

export const askTradePermission: (api: AdapterContext) => Observable<boolean> = notWritten;
export const queryTradePermission: (api: AdapterContext) => Observable<boolean> = notWritten;
/** Whether an exchange's refusal of a probe order still proves that the key may trade. */
export const resolvePermissionResult: (
  api: AdapterContext,
  market: string,
  error: unknown,
) => Observable<true> = notWritten;
