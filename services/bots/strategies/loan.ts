import { decimalText, sumOf, tidy } from '../../core/amounts';
import type { BotLedger, MarketSnapshot } from '../ledger';
import type { ClientClock } from '../strategy';

const HOUR = 3_600_000;

/** The interest for one day, as a fraction of the loan. */
export const LOAN_RATE = 0.0006;

interface LoanEntry {
  readonly debt_type: 'borrow' | 'interest' | 'repay';
  readonly time: number;
  readonly amount: number;
}

interface Loan {
  readonly coin: string;
  /** The amount to borrow at the current price of the pair. */
  amount(price: number): number;
}

export type RunningLoan = ReturnType<typeof createLoan>;

/** Lends money of the exchange to a bot. Interest is due in advance, every hour. */
export function createLoan({ coin, amount }: Loan, ledger: BotLedger, base: string, quote: string) {
  const entries: LoanEntry[] = [];
  let borrowed = 0;
  let nextInterestAt = 0;
  const total = (kind: LoanEntry['debt_type']): number =>
    tidy(sumOf(entries, (entry) => (entry.debt_type === kind ? entry.amount : 0)));

  return {
    coin,
    borrowed: () => borrowed,
    interest: () => total('interest'),

    borrow(snapshot: MarketSnapshot): void {
      borrowed = tidy(amount(snapshot.price(base, quote)));
      ledger.borrow(coin, borrowed);
      entries.push({ debt_type: 'borrow', time: snapshot.now, amount: borrowed });
      nextInterestAt = snapshot.now;
    },

    accrue({ now }: MarketSnapshot): void {
      for (; nextInterestAt <= now; nextInterestAt += HOUR) {
        const interest = tidy((borrowed * LOAN_RATE) / 24);
        ledger.addInterest(coin, interest);
        entries.push({ debt_type: 'interest', time: nextInterestAt, amount: interest });
      }
    },

    recordRepayment({ now }: MarketSnapshot): void {
      entries.push({ debt_type: 'repay', time: now, amount: tidy(borrowed + total('interest')) });
    },

    /** One page of the loan's history, newest first. */
    records: (page: number, size: number, { clientTime }: ClientClock) => ({
      coin,
      total_interest: decimalText(total('interest')),
      loan_amount: decimalText(borrowed),
      borrow: decimalText(total('borrow')),
      repay: decimalText(total('repay')),
      records: entries
        .toReversed()
        .slice((page - 1) * size, page * size)
        .map((entry) => ({
          debt_type: entry.debt_type,
          timestamp: clientTime(entry.time),
          interest: decimalText(entry.amount),
          coin,
        })),
    }),
  };
}
