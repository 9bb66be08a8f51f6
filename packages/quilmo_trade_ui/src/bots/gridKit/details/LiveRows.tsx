import {
  type ReactElement,
  type ReactNode,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { ScrollView, type ScrollViewProps, View } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { ListHead } from '../../../kit/widgets/ListWithHead';
import { LatestPrice } from './LiveList';
import { placesOf, type TallRow } from './rowPlaces';

/** Drawn beyond either edge of the screen, in points, so that fast scrolling finds it ready. */
const AHEAD = 300;
/** How near the end more rows are asked for. */
const NEAR_THE_END = 100;

interface RowProps<Row> {
  row: Row;
  index: number;
  isSeen: boolean;
  renderRow: (row: Row, index: number) => ReactElement;
}

/** A row follows the price while it can be seen, and catches up when it comes into view. */
function LiveRow<Row>({ row, index, isSeen, renderRow }: RowProps<Row>) {
  const latest = useContext(LatestPrice);
  const shown = useRef(latest);
  if (isSeen || shown.current === undefined) shown.current = latest;
  const drawn = useMemo(() => renderRow(row, index), [row, index, renderRow]);
  return <LatestPrice value={shown.current}>{drawn}</LatestPrice>;
}

interface LiveRowsProps<Row> extends Pick<ScrollViewProps, 'refreshControl'> {
  rows?: readonly Row[];
  rowHeight: number;
  /** By their places. */
  tallRows?: readonly TallRow[];
  renderRow: (row: Row, index: number) => ReactElement;
  /** Stands for the rows where there are none. */
  empty?: ReactNode;
  footer?: ReactNode;
  onEndReached?: () => void;
}

/**
 * The rows of a `LiveList`. Only those near the screen are drawn, and each movement adds no more
 * than have come closer: the toolkit's list would draw the surroundings of all of them again.
 */
export function LiveRows<Row>({
  rows = [],
  rowHeight,
  tallRows = [],
  renderRow,
  empty,
  footer,
  refreshControl,
  onEndReached,
}: LiveRowsProps<Row>) {
  const [headHeight, setHeadHeight] = useState(0);
  /** By whole rows, so that small movements draw nothing. */
  const [top, setTop] = useState(0);
  const [height, setHeight] = useState<number>(Constants.screenHeight);

  const { indexAt, startOf } = placesOf(rowHeight, tallRows);
  const end = startOf(rows.length);
  const firstSeen = indexAt(top - headHeight);
  const lastSeen = indexAt(top - headHeight + height + rowHeight);
  const from = Math.max(0, indexAt(top - headHeight - AHEAD));
  const to = indexAt(top - headHeight + height + AHEAD) + 1;

  const isAtEnd = rows.length > 0 && top + height > headHeight + end - NEAR_THE_END;
  // biome-ignore lint/correctness/useExhaustiveDependencies: more rows may not fill the screen yet
  useEffect(() => {
    if (isAtEnd) onEndReached?.();
  }, [isAtEnd, rows.length, onEndReached]);

  return (
    <ScrollView
      refreshControl={refreshControl}
      scrollEventThrottle={1}
      onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
        setTop(Math.floor(contentOffset.y / rowHeight) * rowHeight);
        setHeight(layoutMeasurement.height);
      }}
    >
      <View onLayout={({ nativeEvent }) => setHeadHeight(nativeEvent.layout.height)}>
        <ListHead isSeen={top <= headHeight} />
      </View>
      {rows.length === 0 ? (
        empty
      ) : (
        <View style={{ height: end }}>
          <View style={{ position: 'absolute', top: startOf(from), left: 0, right: 0 }}>
            {rows.slice(from, to).map((row, place) => {
              const index = from + place;
              return (
                <LiveRow
                  key={index}
                  row={row}
                  index={index}
                  isSeen={index >= firstSeen && index <= lastSeen}
                  renderRow={renderRow}
                />
              );
            })}
          </View>
        </View>
      )}
      {footer}
    </ScrollView>
  );
}
