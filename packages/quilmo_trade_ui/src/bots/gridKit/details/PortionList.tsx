import { type ReactElement, useCallback, useContext, useMemo, useRef, useState } from 'react';
import { FlatList, type FlatListProps, type ViewToken } from 'react-native';
import { ListHead } from '../../../kit/widgets/ListWithHead';
import { LatestPrice } from './LiveList';

/** Rows that are drawn together, within one frame. */
const PORTION = 5;
const FIRST_PORTIONS = 4;

/** Returns a row with its key. */
type RenderRow<Row> = (row: Row, index: number) => ReactElement;

interface PortionProps<Row> {
  rows: readonly Row[];
  /** The number of its first row in the list. */
  from: number;
  isSeen: boolean;
  renderRow: RenderRow<Row>;
}

/** Where rows follow the price they do so while they can be seen, and catch up when they come. */
function Portion<Row>({ rows, from, isSeen, renderRow }: PortionProps<Row>) {
  const latest = useContext(LatestPrice);
  const drawn = useMemo(
    () => rows.map((row, place) => renderRow(row, from + place)),
    [rows, from, renderRow],
  );
  const shown = useRef({ latest, drawn });
  const hasGrown = shown.current.drawn.length !== drawn.length;
  if (isSeen || hasGrown || shown.current.latest === undefined) shown.current = { latest, drawn };
  return <LatestPrice value={shown.current.latest}>{shown.current.drawn}</LatestPrice>;
}

interface PortionListProps<Row>
  extends Pick<
    FlatListProps<unknown>,
    | 'ListEmptyComponent'
    | 'ListFooterComponent'
    | 'refreshControl'
    | 'onEndReached'
    | 'onEndReachedThreshold'
  > {
  rows?: readonly Row[];
  renderRow: RenderRow<Row>;
}

/**
 * A long list of low rows within a `LiveList`. While a finger moves it, the toolkit's list draws the
 * surroundings of each of its items again, at almost every frame: so an item holds several rows.
 */
export function PortionList<Row>({ rows = [], renderRow, ...list }: PortionListProps<Row>) {
  const portions = useMemo(
    () =>
      Array.from({ length: Math.ceil(rows.length / PORTION) }, (_, index) =>
        rows.slice(index * PORTION, (index + 1) * PORTION),
      ),
    [rows],
  );
  const [seen, setSeen] = useState({ first: 0, last: FIRST_PORTIONS });
  const noteSeen = useCallback(({ viewableItems }: { viewableItems: readonly ViewToken[] }) => {
    const indices = viewableItems.map(({ index }) => index ?? 0);
    setSeen({ first: Math.min(...indices), last: Math.max(...indices) });
  }, []);
  return (
    <FlatList
      {...list}
      data={portions}
      keyExtractor={(_, index) => String(index)}
      renderItem={({ item, index }) => (
        <Portion
          rows={item}
          from={index * PORTION}
          isSeen={index >= seen.first && index <= seen.last}
          renderRow={renderRow}
        />
      )}
      ListHeaderComponent={ListHead}
      onViewableItemsChanged={noteSeen}
      initialNumToRender={FIRST_PORTIONS}
      windowSize={3}
      maxToRenderPerBatch={1}
      updateCellsBatchingPeriod={16}
    />
  );
}
