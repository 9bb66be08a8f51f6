import type { Observable } from 'rxjs';
import type { WireNumber } from '../checks/wireValues';
import { hosts } from '../http/serviceCalls';
import { getAsUser } from '../http/userRequests';

interface BorrowableAmount {
  amount?: WireNumber;
}

/**
 * The terms on which a bot can borrow the two coins of a pair. The interest rates are fractions of
 * the debt per day.
 */
interface BorrowingTerms {
  base_debt_rate?: WireNumber;
  quote_debt_rate?: WireNumber;
  /** The bot is liquidated when its coins are worth less than this multiple of its debt. */
  liquidation_bar?: WireNumber;
}

export const queryDeptAvaliable = (coin: string): Observable<BorrowableAmount> =>
  getAsUser(`${hosts().TRADE_HOST}/order/available_amount`, { coin });

export const queryLeverageTradeInfo = (base: string, quote: string): Observable<BorrowingTerms> =>
  getAsUser(`${hosts().TRADE_HOST}/order/interest_rate`, { base, quote });
