import { useState } from 'react';
import { TapShield } from './TapShield';

type RowId = string | number;

interface MovedRowsShieldProps {
  /** The ids of the rows, from top to bottom; empty while the list loads. */
  rowIds: readonly RowId[];
  /**
   * Changes when the user has chosen other rows, or when a further part of the list has loaded: then
   * the rows haven't moved by themselves.
   */
  listKey?: string;
}

/**
 * Rendered after a list whose rows can come, go or change places by themselves, but not at every
 * price. When a row appears where another one was, this ignores taps on the list for a moment: they
 * were meant for the row that was there before.
 */
export const MovedRowsShield = ({ rowIds, listKey }: MovedRowsShieldProps) => {
  const [last, setLast] = useState({ rowIds, listKey, moves: 0 });
  if (rowIds !== last.rowIds || listKey !== last.listKey) {
    const isReplaced = (id: RowId, index: number) =>
      index < last.rowIds.length && id !== last.rowIds[index];
    const haveMoved = listKey === last.listKey && rowIds.some(isReplaced);
    setLast({ rowIds, listKey, moves: last.moves + (haveMoved ? 1 : 0) });
  }
  return last.moves > 0 && <TapShield key={last.moves} />;
};
