import { createContext, type ReactNode, useContext } from 'react';

const Head = createContext<ReactNode>(null);

/** What stands above the rows: the list's `ListHeaderComponent`. */
export const ListHead = () => useContext(Head);

interface ListWithHeadProps {
  head: ReactNode;
  /** A memoised list, so that another head draws no rows. */
  children: ReactNode;
}

/** Around a long list whose head changes more often than its rows. */
export const ListWithHead = ({ head, children }: ListWithHeadProps) => (
  <Head value={head}>{children}</Head>
);
