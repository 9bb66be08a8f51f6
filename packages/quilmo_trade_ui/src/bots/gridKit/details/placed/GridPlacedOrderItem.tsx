import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { createContext, useContext, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { PText } from '../../../../kit/text/PText';
import { LatestPrice } from '../LiveList';
import type { PlacedOrder, PlacedRow } from './placedOrders';

interface GridPlacedOrderItemProps {
  theme: ThemeData;
  /** From 0, at the price. */
  index: number;
  item: PlacedRow;
  $st: Str;
  /** The bot has no open order on this side. */
  noBuy: boolean;
  noSell: boolean;
}

export interface SeenRows {
  first: number;
  last: number;
}

/** Which rows are on screen. It changes without drawing anything: the next price is soon there. */
export const SeenRowsContext = createContext<SeenRows>({ first: 0, last: 0 });

const UNKNOWN = '--';

interface DistanceProps {
  price: string;
  /** The number of the row, from 1. */
  number: number;
  colour: string;
}

/**
 * How far the price has to go to fill an order: all that a new price changes in a row, and only
 * where it can be seen.
 */
const Distance = ({ price, number, colour }: DistanceProps) => {
  const latest = useContext(LatestPrice);
  const { first, last } = useContext(SeenRowsContext);
  const text = useRef(UNKNOWN);
  const isSeen = number > first && number <= last + 1;
  if (latest && (isSeen || text.current === UNKNOWN)) {
    const distance = SafeDecimal.sub(price, latest).div(latest).mul(100);
    text.current = NumberCommonUtils.toPercent(distance);
  }
  return <PText style={[styles.figure, { color: colour }]}>{text.current}</PText>;
};

interface HalfProps {
  order?: PlacedOrder;
  number: number;
  colour: string;
  textColour: string;
  isMirrored?: boolean;
}

const Half = ({ order, number, colour, textColour, isMirrored }: HalfProps) => (
  <View style={[styles.half, isMirrored && styles.mirrored]}>
    {order && (
      <>
        <View style={[styles.badge, { backgroundColor: colour }]}>
          <PText style={styles.number}>{number}</PText>
        </View>
        <PText style={[styles.figure, { color: textColour }]}>{order.price}</PText>
        <View style={styles.gap} />
        <Distance price={order.price} number={number} colour={textColour} />
      </>
    )}
  </View>
);

/** One buy and one sell that wait on both sides of the price. */
export const GridPlacedOrderItem = ({
  theme,
  index,
  item: { buyInfo, sellInfo },
  $st,
  noBuy,
  noSell,
}: GridPlacedOrderItemProps) => {
  const { rise, fall, textSoft, line } = coloursOf(theme);
  const isFirst = index === 0;
  const note = (id: string) => (
    <View style={[styles.half, styles.centred]}>
      <PText style={[styles.figure, { color: textSoft }]}>{isFirst ? $st(id) : ''}</PText>
    </View>
  );
  return (
    <View style={styles.row}>
      {noBuy ? (
        note('grid_detail_place_no_buy_order')
      ) : (
        <Half
          order={buyInfo}
          number={index + 1}
          colour={rise}
          textColour={isFirst ? rise : textSoft}
        />
      )}
      <View style={[styles.divider, { backgroundColor: line }]} />
      {noSell ? (
        note('grid_detail_place_no_sell_order')
      ) : (
        <Half
          order={sellInfo}
          number={index + 1}
          colour={fall}
          textColour={isFirst ? fall : textSoft}
          isMirrored
        />
      )}
    </View>
  );
};

const ROW_HEIGHT = 25;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: ROW_HEIGHT, paddingHorizontal: 12 },
  half: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  mirrored: { flexDirection: 'row-reverse' },
  centred: { justifyContent: 'center' },
  divider: { width: 1, height: ROW_HEIGHT, marginHorizontal: 8 },
  badge: { minWidth: 18, height: 14, paddingHorizontal: 3, borderRadius: 3 },
  number: { fontSize: 10, lineHeight: 14, textAlign: 'center', color: 'white' },
  figure: { marginHorizontal: 4, fontSize: 12, lineHeight: 16, fontVariant: ['tabular-nums'] },
  gap: { flex: 1 },
});
