import type { ReactElement } from 'react';
import { useMemo } from 'react';
import { type RefreshControlProps, SectionList } from 'react-native';

export const ROW_HEIGHT = 65;
export const HEADER_HEIGHT = 24;

/** How near the end more rows are asked for, as a share of what the list shows at once. */
const NEAR_THE_END = 0.2;

interface RowListProps<Item> {
  items: readonly Item[];
  keyOf: (item: Item) => string;
  renderRow: (item: Item, index: number) => ReactElement;
  /** Stays at the top while the rows scroll. Absent: the list has none. */
  header?: ReactElement;
  /** Scrolls away with the rows. */
  top?: ReactElement;
  topHeight?: number;
  footer: ReactElement;
  refreshControl: ReactElement<RefreshControlProps>;
  onEndReached?: () => void;
}

/** A long list of rows of one height below a header that stays. It draws little beyond what shows. */
export function RowList<Item>({
  items,
  keyOf,
  renderRow,
  header,
  top,
  topHeight = 0,
  footer,
  refreshControl,
  onEndReached,
}: RowListProps<Item>) {
  const sections = useMemo(() => [{ data: items }], [items]);
  const headerHeight = header ? HEADER_HEIGHT : 0;

  /** Position 0 is the header's, and behind the last row stands an empty place. */
  const getItemLayout = (_: unknown, index: number) => ({
    index,
    length: index === 0 ? headerHeight : index > items.length ? 0 : ROW_HEIGHT,
    offset: topHeight + (index === 0 ? 0 : headerHeight + (index - 1) * ROW_HEIGHT),
  });

  return (
    <SectionList
      sections={sections}
      keyExtractor={keyOf}
      renderItem={({ item, index }) => renderRow(item, index)}
      renderSectionHeader={() => header ?? null}
      stickySectionHeadersEnabled
      ListHeaderComponent={top}
      ListFooterComponent={footer}
      getItemLayout={getItemLayout}
      initialNumToRender={10}
      maxToRenderPerBatch={10}
      windowSize={5}
      refreshControl={refreshControl}
      onEndReached={onEndReached}
      onEndReachedThreshold={NEAR_THE_END}
    />
  );
}
