import type { Observable } from 'rxjs';
import { hosts } from '../http/serviceCalls';
import { getAsUser } from '../http/userRequests';
import type { WireNumber } from '../orders/wire/wireValues';

interface BorrowableAmount {
  amount?: WireNumber;
}

/** The terms of a loan. Both rates are fractions of the debt per day. */
interface BorrowingTerms {
  base_debt_rate?: WireNumber;
  quote_debt_rate?: WireNumber;
  /** The minimum that a bot must hold, as a multiple of its debt. */
  liquidation_bar?: WireNumber;
}

/** How much of a coin the user can borrow. */
export const queryDeptAvaliable = (coin: string): Observable<BorrowableAmount> =>
  getAsUser(`${hosts().TRADE_HOST}/order/available_amount`, { coin });

/** The interest rates for borrowing the coins of a pair, and the liquidation limit. */
export const queryLeverageTradeInfo = (base: string, quote: string): Observable<BorrowingTerms> =>
  getAsUser(`${hosts().TRADE_HOST}/order/interest_rate`, { base, quote });
