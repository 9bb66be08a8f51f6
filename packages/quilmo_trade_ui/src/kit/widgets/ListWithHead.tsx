import { createContext, type ReactNode, useContext, useRef } from 'react';

const Head = createContext<ReactNode>(null);

interface ListHeadProps {
  /** What can't be seen stays as it is. */
  isVisible?: boolean;
}

/** What stands above the rows: the list's `ListHeaderComponent`. */
export const ListHead = ({ isVisible = true }: ListHeadProps) => {
  const head = useContext(Head);
  const shown = useRef(head);
  if (isVisible) shown.current = head;
  return shown.current;
};

interface ListWithHeadProps {
  head: ReactNode;
  /** A memoised list, so that another head draws no rows. */
  children: ReactNode;
}

/** Around a long list whose head changes more often than its rows. */
export const ListWithHead = ({ head, children }: ListWithHeadProps) => (
  <Head value={head}>{children}</Head>
);
