import { createContext, type ReactNode } from 'react';
import { ListWithHeader } from '../../../kit/widgets/ListWithHeader';

/**
 * The latest price of the bot's pair, for the rows of a list; for a stopped bot, its closing price.
 * Undefined until it is known.
 */
export const LatestPrice = createContext<number | undefined>(undefined);

interface LiveListProps {
  header: ReactNode;
  latest?: number;
  /**
   * The rows of the list. They must be memoised, so that a new price renders only the components
   * that read it.
   */
  children: ReactNode;
}

/**
 * Gives a long list a header and the latest price, both of which change often, without rendering
 * all rows again.
 */
export const LiveList = ({ header, latest, children }: LiveListProps) => (
  <ListWithHeader header={header}>
    <LatestPrice value={latest}>{children}</LatestPrice>
  </ListWithHeader>
);
