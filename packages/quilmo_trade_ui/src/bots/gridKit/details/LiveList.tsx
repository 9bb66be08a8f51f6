import { createContext, type ReactNode } from 'react';
import { ListWithHead } from '../../../kit/widgets/ListWithHead';

/** The price that the figures of a list's rows follow; absent until there is one. */
export const LatestPrice = createContext<number | undefined>(undefined);

interface LiveListProps {
  head: ReactNode;
  latest?: number;
  /** Memoised, so that a new price or head draws the list anew only where they are read. */
  children: ReactNode;
}

/** Around a long list whose head and figures change with every price. */
export const LiveList = ({ head, latest, children }: LiveListProps) => (
  <ListWithHead head={head}>
    <LatestPrice value={latest}>{children}</LatestPrice>
  </ListWithHead>
);
