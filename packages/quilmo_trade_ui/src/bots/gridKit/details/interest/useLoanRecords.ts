import { isRecordWith, isText, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { usePages } from '@kestrelvane/trade_processors';
import { useMemo } from 'react';
import { map } from 'rxjs';

interface LoanMovement {
  timestamp: number;
  principal: number | string;
  coin: string;
}

export interface LoanRecord {
  /** What the record is about: "interest" for interest that was charged. */
  debt_type: string;
  timestamp: number;
  interest: number | string;
  coin: string;
}

export interface LoanRecordPage {
  total_interest?: number | string;
  coin?: string;
  loan_amount?: number | string;
  borrow?: LoanMovement | null;
  repay?: LoanMovement | null;
  records?: unknown;
}

const isPage = isRecordWith<LoanRecordPage>({});
const isCharge = isRecordWith<LoanRecord>({
  debt_type: (type) => type === 'interest',
  coin: isText,
});

const recordsOf = ({ records }: LoanRecordPage): readonly unknown[] =>
  Array.isArray(records) ? records : [];

const PAGE_SIZE = 20;

const chargeKey = ({ timestamp, coin, interest }: LoanRecord) => [timestamp, coin, interest].join();

/** Loads the interest that a bot has paid for its loan, page by page. */
export const useLoanRecords = (api: TradeAPIImpl | undefined, orderId: string | undefined) => {
  const {
    pages = [],
    isLoading,
    loadMore,
  } = usePages(
    orderId ?? '',
    api && orderId
      ? (pageNumber: number | undefined = 1) =>
          api.requestLoanRecords(orderId, pageNumber, PAGE_SIZE).pipe(
            map((answer) => {
              const page = isPage(answer) ? answer : {};
              const count = recordsOf(page).length;
              const isEnd = count === 0 || (pageNumber === 1 && count < PAGE_SIZE);
              return { page, next: isEnd ? undefined : pageNumber + 1 };
            }),
          )
      : undefined,
    { name: 'requestLoanRecords' },
  );
  const charges = useMemo(() => {
    const interest = pages.flatMap(recordsOf).filter(isCharge);
    // A new charge shifts all pages by one, so a page can repeat records of the page before. They
    // have no id.
    return [...new Map(interest.map((charge) => [chargeKey(charge), charge])).values()];
  }, [pages]);
  return { charges, summary: pages.at(-1), isLoading, loadMore };
};
