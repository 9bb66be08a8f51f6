/*
 * Shows samples of the UI library's text components, together with its dashed line and coin icons.
 * Nothing here has state or handlers: the theme supplies the colours, `stn` turns the sample
 * numbers into text, and the rest are fixed values chosen to bring out differences between the
 * variants.
 */
import {
  AutoTextView,
  CurrencyText,
  DashLine,
  IconCoinMarket,
  OrderCardText,
  PText,
  TextFit,
} from '@kestrelvane/quilmo_trade_ui';
import { useStn, useTheme } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Specimen, Specimens } from '../Specimens';

/**
 * Long on purpose: its 23 characters get about 120 / 23 = 5.2 units each in the `TextFit` sample,
 * too little for size 20. The sample "Short" shows the opposite case in a box of equal size.
 */
const LONG = '0.000012345678 BTC/USDT';

export const TextParts = () => {
  const theme = useTheme();
  const stn = useStn();
  const color = theme.colorTextAccent;
  // The plus sign of the rise is written out in the markup, whereas the fall passes a negative
  // number to `stn`.
  return (
    <Specimens>
      <Specimen name="PText">
        <PText style={{ color }}>Regular text, 14 by default</PText>
        <PText style={{ color, fontWeight: 'bold' }}>Bold text</PText>
      </Specimen>
      <Specimen name="Rise and fall">
        <PText style={{ color: theme.colorIncrease }}>+{stn(12.34)}%</PText>
        <PText style={{ color: theme.colorDecrease }}>{stn(-12345.67)} USDT</PText>
      </Specimen>
      <Specimen name="OrderCardText">
        <OrderCardText color={color}>Regular {LONG}</OrderCardText>
        <OrderCardText color={color} fontFamily="medium">
          Medium {LONG}
        </OrderCardText>
        <OrderCardText color={color} fontFamily="semibold">
          Semibold {LONG}
        </OrderCardText>
      </Specimen>
      <Specimen name="CurrencyText">
        <CurrencyText
          text="1,234.56"
          currency="USDT"
          textStyle={{ fontSize: 24, color }}
          currencyStyle={{ fontSize: 11, color }}
        />
      </Specimen>
      <Specimen name="AutoTextView, 200 wide at size 20">
        <AutoTextView
          text={LONG}
          textSize={20}
          color={color}
          style={[styles.narrow, { borderColor: theme.colorDivider }]}
        />
        <AutoTextView
          text="Short"
          textSize={20}
          color={color}
          style={[styles.narrow, { borderColor: theme.colorDivider }]}
        />
      </Specimen>
      <Specimen name="TextFit, 120 wide at size 20">
        <TextFit style={{ width: 120, height: 28, fontSize: 20, color }}>{LONG}</TextFit>
      </Specimen>
      <Specimen name="DashLine">
        <DashLine lineWidth={1} color={color} backgroundColor={theme.c_FFFFFF_000000} />
      </Specimen>
      <Specimen name="IconCoinMarket">
        <View style={styles.row}>
          <IconCoinMarket target="BTC" size="big" />
          <IconCoinMarket target="ETH3L" isLeverage />
          <IconCoinMarket target="binance" type="market" size="small" />
        </View>
      </Specimen>
    </Specimens>
  );
};

/**
 * The border makes the limits of the box visible. React Native counts it as part of the width, so
 * 200 - 2 * 1 = 198 remain for the text.
 */
const styles = StyleSheet.create({
  narrow: { width: 200, height: 30, borderWidth: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
