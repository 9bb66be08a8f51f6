import { useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import { LABEL_LINE, OrderItemWithBadge } from '../../card/OrderItemWithBadge';

export interface ProfitInfo {
  profitValue: string;
  percentValue: string;
}

interface GridProfitInfoProps {
  leftTitle: string;
  leftBadgeTitle?: string;
  leftInfo: ProfitInfo;
  leftTextColor: string;
  centerTitle: string;
  centerBadgeTitle?: string;
  centerInfo: ProfitInfo;
  centerTextColor: string;
  rightTitle: string;
  /** The yearly returns of the grid profit and of the total profit. */
  rightInfo: ProfitInfo;
  rightGridAnnualizedColor: string;
  rightTotalAnnualizedColor: string;
}

const Figure = ({ color, children }: { color: string; children: string }) => (
  <OrderCardText fontFamily="medium" fontSize={14} lineHeight={20} color={color}>
    {children}
  </OrderCardText>
);

interface ProfitColumnProps {
  title: string;
  badgeTitle?: string;
  info: ProfitInfo;
  color: string;
}

/**
 * The columns with profits are memoised, because the yearly returns beside them change every
 * second.
 */
const ProfitColumn = memo(function ProfitColumn({
  title,
  badgeTitle,
  info,
  color,
}: ProfitColumnProps) {
  const { c_AEB2BD_1: muted } = useTheme();
  return (
    <View style={styles.column}>
      <OrderItemWithBadge
        title={title}
        badgeTitle={badgeTitle}
        titleColor={muted}
        badgeColor={muted}
      />
      <Figure color={color}>{info.profitValue}</Figure>
      <Figure color={color}>{info.percentValue}</Figure>
    </View>
  );
});

export const GridProfitInfo = (props: GridProfitInfoProps) => {
  const { c_AEB2BD_1: muted } = useTheme();
  return (
    <View style={styles.row}>
      <ProfitColumn
        title={props.leftTitle}
        badgeTitle={props.leftBadgeTitle}
        info={props.leftInfo}
        color={props.leftTextColor}
      />
      <ProfitColumn
        title={props.centerTitle}
        badgeTitle={props.centerBadgeTitle}
        info={props.centerInfo}
        color={props.centerTextColor}
      />
      <View style={[styles.column, styles.right]}>
        <OrderCardText fontSize={10} lineHeight={LABEL_LINE} textAlign="right" color={muted}>
          {props.rightTitle}
        </OrderCardText>
        <Figure color={props.rightGridAnnualizedColor}>{props.rightInfo.profitValue}</Figure>
        <Figure color={props.rightTotalAnnualizedColor}>{props.rightInfo.percentValue}</Figure>
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginTop: 16 },
  column: { flex: 1, alignItems: 'flex-start' },
  right: { alignItems: 'flex-end' },
});
