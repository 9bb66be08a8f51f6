import { createContext, type ReactNode, useContext, useRef } from 'react';

const HeaderContext = createContext<ReactNode>(null);

interface ListHeaderSlotProps {
  /** Whether the header is visible. A hidden header isn't updated. */
  isVisible?: boolean;
}

/** Shows the header of `ListWithHeader`. Pass it to the list as `ListHeaderComponent`. */
export const ListHeaderSlot = ({ isVisible = true }: ListHeaderSlotProps) => {
  const header = useContext(HeaderContext);
  const lastHeader = useRef(header);
  if (isVisible) lastHeader.current = header;
  return lastHeader.current;
};

interface ListWithHeaderProps {
  header: ReactNode;
  /** A memoised list, so that a new header doesn't re-render the rows. */
  children: ReactNode;
}

/** Wraps a long list whose header changes more often than its rows. */
export const ListWithHeader = ({ header, children }: ListWithHeaderProps) => (
  <HeaderContext value={header}>{children}</HeaderContext>
);
