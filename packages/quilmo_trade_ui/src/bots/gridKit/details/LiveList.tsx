import { createContext, type ReactNode } from 'react';
import { ListWithHeader } from '../../../kit/widgets/ListWithHeader';

/** The latest price for the rows of a list; absent until it is known. */
export const LatestPrice = createContext<number | undefined>(undefined);

interface LiveListProps {
  header: ReactNode;
  latest?: number;
  /**
   * The content of the list. Must be memoised: a new price or header then renders only the
   * components that read them.
   */
  children: ReactNode;
}

/** Wraps a long list whose header and figures change with every price. */
export const LiveList = ({ header, latest, children }: LiveListProps) => (
  <ListWithHeader header={header}>
    <LatestPrice value={latest}>{children}</LatestPrice>
  </ListWithHeader>
);
