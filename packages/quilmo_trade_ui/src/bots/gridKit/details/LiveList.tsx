import { createContext, type ReactNode, useContext } from 'react';

/** The price that the figures of a list's rows follow; absent until there is one. */
export const LatestPrice = createContext<number | undefined>(undefined);

const Head = createContext<ReactNode>(null);

/** What stands above the rows: the list's `ListHeaderComponent`. */
export const ListHead = () => useContext(Head);

interface LiveListProps {
  head: ReactNode;
  latest?: number;
  /** Memoised, so that a new price or head draws the list anew only where they are read. */
  children: ReactNode;
}

/** Around a long list whose head and figures change with every price. */
export const LiveList = ({ head, latest, children }: LiveListProps) => (
  <Head value={head}>
    <LatestPrice value={latest}>{children}</LatestPrice>
  </Head>
);
