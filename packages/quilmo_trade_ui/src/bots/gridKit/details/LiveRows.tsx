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
import { ListHeaderSlot } from '../../../kit/widgets/ListWithHeader';
import { LatestPrice } from './LiveList';
import { rowLayout, type TallRow } from './rowLayout';

/**
 * How far beyond the edges of the screen rows are rendered, in points, so that fast scrolling shows
 * no gaps.
 */
const RENDER_AHEAD = 300;
/** More rows are loaded when the end of the list is closer than this, in points. */
const LOAD_MORE_DISTANCE = 100;

interface RowProps<Row> {
  row: Row;
  index: number;
  isVisible: boolean;
  renderRow: (row: Row, index: number) => ReactElement;
}

/**
 * One row of the list. It follows the price only while the user can see it. When the row becomes
 * visible again, it shows the latest price.
 */
function LiveRow<Row>({ row, index, isVisible, renderRow }: RowProps<Row>) {
  const latest = useContext(LatestPrice);
  const visiblePrice = useRef(latest);
  if (isVisible || visiblePrice.current === undefined) visiblePrice.current = latest;
  const element = useMemo(() => renderRow(row, index), [row, index, renderRow]);
  return <LatestPrice value={visiblePrice.current}>{element}</LatestPrice>;
}

interface LiveRowsProps<Row> extends Pick<ScrollViewProps, 'refreshControl'> {
  rows?: readonly Row[];
  rowHeight: number;
  /** The rows that are taller than `rowHeight`, in the order of their indexes. */
  tallRows?: readonly TallRow[];
  renderRow: (row: Row, index: number) => ReactElement;
  empty?: ReactNode;
  footer?: ReactNode;
  onEndReached?: () => void;
}

/**
 * The rows of a `LiveList`. Only the rows near the screen are rendered, and scrolling renders only
 * the rows that come closer. A `FlatList` would also render the wrappers of all other rows again.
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
  const [headerHeight, setHeaderHeight] = useState(0);
  /** The scroll position, rounded down to whole rows, so that small movements cause no render. */
  const [scrollTop, setScrollTop] = useState(0);
  const [height, setHeight] = useState<number>(Constants.screenHeight);

  const { indexAt, offsetOf } = rowLayout(rowHeight, tallRows);
  const end = offsetOf(rows.length);
  const firstVisible = indexAt(scrollTop - headerHeight);
  const lastVisible = indexAt(scrollTop - headerHeight + height + rowHeight);
  const from = Math.max(0, indexAt(scrollTop - headerHeight - RENDER_AHEAD));
  const to = indexAt(scrollTop - headerHeight + height + RENDER_AHEAD) + 1;

  const isAtEnd = rows.length > 0 && scrollTop + height > headerHeight + end - LOAD_MORE_DISTANCE;
  // biome-ignore lint/correctness/useExhaustiveDependencies: more rows may not fill the screen yet
  useEffect(() => {
    if (isAtEnd) onEndReached?.();
  }, [isAtEnd, rows.length, onEndReached]);

  return (
    <ScrollView
      refreshControl={refreshControl}
      scrollEventThrottle={1}
      onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
        setScrollTop(Math.floor(contentOffset.y / rowHeight) * rowHeight);
        setHeight(layoutMeasurement.height);
      }}
    >
      <View onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}>
        <ListHeaderSlot isVisible={scrollTop <= headerHeight} />
      </View>
      {rows.length === 0 ? (
        empty
      ) : (
        <View style={{ height: end }}>
          <View style={{ position: 'absolute', top: offsetOf(from), left: 0, right: 0 }}>
            {rows.slice(from, to).map((row, indexInSlice) => {
              const index = from + indexInSlice;
              return (
                <LiveRow
                  key={index}
                  row={row}
                  index={index}
                  isVisible={index >= firstVisible && index <= lastVisible}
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
