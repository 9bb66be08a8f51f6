import {
  checkFeeRateAutoCalc,
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderStatus,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { useRef, useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { showNotice } from '../../../../kit/dialogs/ask';
import { toast } from '../../../../kit/feedback/toast';
import { Constants } from '../../../../kit/text/Constants';
import { PText } from '../../../../kit/text/PText';
import adjust from '../../../../resource/images/profit_adjust.png';
import { UNKNOWN_FIGURE } from '../../../card/cardPriced';
import { type ProOrderDetail, parseProOrder } from '../parseProOrder';
import { percentOfRate } from './feeRate';
import { askForFeeRate } from './UserFeeRateDialog';

interface ProfitHeaderProps {
  quote: string;
  gridOrderInfo: ExchangeOrder;
  /** Whether the price is known at which the bot's coins are valued. */
  isPriced: boolean;
  dataProviderApi?: TradeAPIImpl;
}

const { getFormatValueString, formatterDecimalToStr } = NumberCommonUtils;

/**
 * Invisible characters that allow and forbid a line break. In a narrow column, a profit may wrap
 * only before its percentage.
 */
const MAY_BREAK = '\u200B';
const NO_BREAK = '\u2060';

const YEAR = 365 * 24 * 60 * 60 * 1000;

/** The grid profit of a year in per cent, if the bot went on earning as much as until now. */
export const annualizedReturn = (
  { timestamp, closedTimestamp, gridProfitPercent }: ProOrderDetail,
  now: number,
): SafeDecimal => {
  const age = (closedTimestamp || now) - timestamp;
  return timestamp && age > 0
    ? SafeDecimal.mul(gridProfitPercent, YEAR).div(age)
    : new SafeDecimal(0);
};

const signed = (value: number): string =>
  `${value >= 0 ? '+' : ''}${getFormatValueString(value, 4)}`;

interface Cell {
  title: string;
  value: string;
  colour?: string;
  onPress?: () => void;
  icon?: string;
}

/**
 * The profits of one of the two oldest kinds of grid, and the fee rate that they are calculated
 * with.
 */
export const ProfitHeader = ({
  quote,
  gridOrderInfo: order,
  isPriced,
  dataProviderApi,
}: ProfitHeaderProps) => {
  const theme = useTheme();
  const $st = useStr();
  const { surface, text, textSoft, rise, fall, brand } = coloursOf(theme);
  const detail = parseProOrder(order);
  const { exchange = '', originOrderData } = order;
  // The fee rate that the user has just set. It replaces the one in the bot's record until the
  // service sends a new record.
  const [changed, setChanged] = useState<{ rate: number; record: unknown }>();
  // Newer records arrive while the user is choosing the fee rate.
  const latestRecord = useRef(originOrderData);
  latestRecord.current = originOrderData;
  if (!detail) return null;

  const feeRate = changed?.record === originOrderData ? changed?.rate : detail.userDefineFeeRate;
  const isAutomatic = checkFeeRateAutoCalc(exchange);
  const changeFee = () => {
    if (detail.status !== ExchangeOrderStatus.submitted) {
      toast($st('grid_detail_cannot_modify_fee_rate_closed'));
    } else if (isAutomatic) {
      showNotice({
        title: $st('profit_adjust_auto_title'),
        content: $st('profit_adjust_auto_content', { market: ExchangeID.standardName(exchange) }),
        ok: $st('miner_dialog_dismiss'),
      }).subscribe();
    } else {
      askForFeeRate({
        theme,
        $st,
        defaultFee: feeRate || undefined,
        exchange,
        orderId: order.id,
        tradeApi: dataProviderApi,
        onFeeRateModify: (rate) => setChanged({ rate, record: latestRecord.current }),
      });
    }
  };

  const colourOf = (value: number | SafeDecimal) =>
    new SafeDecimal(value).isNegative() ? fall : rise;
  const withPercent = (value: number, percent: number) =>
    `${signed(value)}${MAY_BREAK}(${formatterDecimalToStr(percent, 2)}%${NO_BREAK})`;
  const { unrealizedProfit = 0, gridProfit, totalProfit } = detail;
  const yearly = annualizedReturn(detail, Date.now());

  const invested: Cell = {
    title: $st('grid_invest_pure'),
    value: `${getFormatValueString(detail.totalInvest, 4)} ${quote}`,
  };
  const earned: Cell = {
    title: $st('grid_profit_pure'),
    value: withPercent(gridProfit, detail.gridProfitPercent),
    colour: rise,
  };
  const unrealized: Cell = {
    title: $st('grid_unrealized_profit_pure'),
    value: isPriced ? `${signed(unrealizedProfit)} ${quote}` : UNKNOWN_FIGURE,
    colour: isPriced ? colourOf(unrealizedProfit) : textSoft,
  };
  const yearlyReturn: Cell = {
    title: $st('grid_detail_year_profit'),
    value: `${formatterDecimalToStr(yearly, 2)}%`,
    colour: colourOf(yearly),
  };
  const total: Cell = {
    title: $st('grid_total_profit_pure'),
    value: isPriced ? withPercent(totalProfit, detail.totalProfitPercent) : UNKNOWN_FIGURE,
    colour: isPriced ? colourOf(totalProfit) : textSoft,
  };
  const setRate = feeRate ? `${percentOfRate(feeRate)}%` : $st('profit_adjust_not_set');
  const fee: Cell = {
    title: $st('trade_exchange_fee'),
    value: isAutomatic ? $st('profit_adjust_auto_title') : setRate,
    onPress: changeFee,
    icon: feeRate || isAutomatic ? brand : text,
  };
  const rows: Cell[][] = [
    [invested, earned, yearlyReturn],
    exchange === ExchangeID.QUILMOV2
      ? [unrealized, total, { title: '', value: '' }]
      : [fee, unrealized, total],
  ];

  return (
    <View style={[styles.card, { backgroundColor: surface }]}>
      {rows.map((cells, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows never move
        <View key={index} style={styles.row}>
          {cells.map(({ title, value, colour, onPress, icon }) => (
            <Pressable
              key={title}
              style={styles.cell}
              role={onPress ? 'button' : undefined}
              disabled={!onPress}
              onPress={onPress}
            >
              <View style={styles.title}>
                <PText style={[styles.label, { color: textSoft }]}>{title}</PText>
                {icon && <Image source={adjust} style={[styles.icon, { tintColor: icon }]} />}
              </View>
              <PText style={[styles.value, { color: colour ?? text }]}>{value}</PText>
            </Pressable>
          ))}
        </View>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  card: { gap: 14, marginHorizontal: 12, marginBottom: 12, padding: 14, borderRadius: 12 },
  row: { flexDirection: 'row', gap: 8 },
  cell: { flex: 1 },
  title: { flexDirection: 'row', alignItems: 'center' },
  label: { fontSize: 11, lineHeight: 15 },
  icon: { width: 12, height: 12, marginLeft: 4 },
  value: { marginTop: 3, fontSize: 13, lineHeight: 18, fontWeight: Constants.bold },
});
