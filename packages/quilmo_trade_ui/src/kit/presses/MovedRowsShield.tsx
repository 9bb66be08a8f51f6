import {
  createContext,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useReducer,
  useRef,
  useState,
} from 'react';
import { TapShield } from './TapShield';

interface MovedRowsShieldProps {
  /** The ids of the rows, from top to bottom; empty while the list loads. */
  rowIds: readonly (string | number)[];
  /**
   * Changes when the user has chosen other rows, or when a further part of the list has loaded: then
   * the rows haven't moved by themselves.
   */
  listKey?: string;
  /** The list, with a `RowShield` in each row. */
  children: ReactNode;
}

/** How many times the rows of the list around a row have moved. */
const MoveCountContext = createContext(0);

/**
 * Surrounds a list whose rows can come, go or change places by themselves, but not at every price.
 * When a row appears where another one was, its rows ignore taps for a moment: they were meant for
 * the row that was there before. The list still scrolls, and a form above the rows takes taps.
 */
export const MovedRowsShield = ({ rowIds, listKey, children }: MovedRowsShieldProps) => {
  const [moveCount, countMove] = useReducer((count: number) => count + 1, 0);
  const last = useRef({ rowIds, listKey });
  useLayoutEffect(() => {
    const { current: before } = last;
    last.current = { rowIds, listKey };
    // When the last row goes while the list is scrolled to its end, all others move down.
    const haveMoved = before.rowIds.some((id, index) => id !== rowIds[index]);
    if (haveMoved && listKey === before.listKey) countMove();
  }, [rowIds, listKey]);
  return <MoveCountContext value={moveCount}>{children}</MoveCountContext>;
};

/** Covers a row after the rows of its list have moved, but not one that is mounted later. */
export const RowShield = () => {
  const moveCount = useContext(MoveCountContext);
  const [countAtMount] = useState(moveCount);
  return moveCount > countAtMount && <TapShield key={moveCount} />;
};
