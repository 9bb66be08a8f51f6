import { requestWithRetry, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useRef, useState } from 'react';
import { take } from 'rxjs';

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
  records?: readonly LoanRecord[] | null;
}

const PAGE_SIZE = 20;

/** Loads the interest that a bot has paid for its loan, page by page. */
export const useLoanRecords = (api: TradeAPIImpl | undefined, orderId: string | undefined) => {
  const [pages, setPages] = useState<readonly LoanRecordPage[]>([]);
  const [page, setPage] = useState(1);
  const isComplete = useRef(false);

  useEffect(() => {
    if (!api || !orderId || isComplete.current) return;
    const subscription = requestWithRetry(() => api.requestLoanRecords(orderId, page, PAGE_SIZE), {
      name: 'requestLoanRecords',
    })
      .pipe(take(1))
      .subscribe((answer) => {
        const loaded = (answer ?? {}) as LoanRecordPage;
        isComplete.current = !loaded.records?.length;
        setPages((before) => [...before.slice(0, page - 1), loaded]);
      });
    return () => subscription.unsubscribe();
  }, [api, orderId, page]);

  const records = useMemo(() => pages.flatMap((each) => each.records ?? []), [pages]);
  const charges = useMemo(
    () => records.filter(({ debt_type }) => debt_type === 'interest'),
    [records],
  );
  const loadMore = () => {
    // Requests the next page only after the present one has arrived.
    if (!isComplete.current && records.length >= PAGE_SIZE && pages.length === page) {
      setPage(page + 1);
    }
  };
  const isLoading = Boolean(api && orderId) && pages.length < page;
  return { charges, summary: pages.at(-1), isLoading, loadMore };
};
