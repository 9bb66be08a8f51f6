/*
 * Lays out the form for a new alert from top to bottom: pair, price field, latest price, slider,
 * percentage buttons and submit button. It holds neither the price nor the percentage itself.
 * Field, slider and buttons each call a function of `choice`, and the result comes back through
 * its price and percent, so the three stay in step. Checking and sending the alert is left to
 * onSubmit.
 */
import { NumberInput, PButton } from '@kestrelvane/quilmo_trade_ui';
import {
  coloursOf,
  Text,
  type ThemeData,
  useColours,
  useStn,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import { Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import type { TickerPair } from '../../device/GlobalTickerCache';
import { usePriceNotice } from '../../markets/live/usePriceNotice';
import { AlertPriceSlider } from './AlertPriceSlider';
import { TradeSelectView } from './TradeSelectView';
import type { usePriceChoice } from './usePriceChoice';

interface AlertFormProps {
  symbol: TickerPair;
  setSymbol: (symbol: TickerPair) => void;
  /**
   * The type is taken from the hook's return value, so a change to the hook shows up here as a
   * type error.
   */
  choice: ReturnType<typeof usePriceChoice>;
  precision: number;
  /** The latest price; undefined until the first price arrives. */
  latest: number | undefined;
  onSubmit: () => void;
}

/**
 * Fractions of the latest price, not per cent: choice.shift multiplies them by 100, as the label
 * does. -0.05 gives the label "-5%" and, at a latest price of 200, a target of 190.
 */
const FALLS = [-0.1, -0.05];
const RISES = [0.05, 0.1];

/**
 * The form for a new alert: the pair and its target price. The user enters the price, sets it with
 * the slider, or picks one that is 5 or 10 % from the latest price.
 */
export const AlertForm = ({
  symbol,
  setSymbol,
  choice,
  precision,
  latest,
  onSubmit,
}: AlertFormProps) => {
  const str = useStr();
  const stn = useStn();
  const notice = usePriceNotice([symbol]);
  const { brand } = useColours();
  const styles = useStyle(createStyles);

  // Passed directly to map, which also hands over an index that is ignored here. The fraction
  // serves as the key, so it must not occur twice in one of the two lists.
  const chip = (fraction: number) => (
    <Pressable
      key={fraction}
      style={styles.chip}
      role="button"
      onPress={() => choice.shift(fraction)}
    >
      <Text style={styles.chipText}>{`${fraction * 100}%`}</Text>
    </Pressable>
  );

  // The same precision applies to the field and to the latest price, so the user compares numbers
  // with equally fine steps. Without a latest price, a dash takes its place, and the percentage
  // buttons have no effect, because there is nothing to reckon from.
  return (
    <View>
      <TradeSelectView symbol={symbol} setSymbol={setSymbol} />
      <Text style={styles.title}>{str('target_price')}</Text>
      <NumberInput
        value={choice.price}
        onChanged={choice.edit}
        precision={precision}
        style={styles.field}
        inputStyle={styles.price}
        inputProps={{
          selectionColor: brand,
          'aria-label': str('target_price'),
        }}
      />
      <Text style={styles.latest}>
        {`${str('grid_current_price')}:${latest ? stn(latest, precision) : '-'}`}
        {notice && ` (${notice})`}
      </Text>
      <AlertPriceSlider
        title={str('target_price')}
        value={choice.percent}
        onValueChange={choice.slide}
      />
      <View style={styles.chips}>
        {FALLS.map(chip)}
        <View style={styles.gap} />
        {RISES.map(chip)}
      </View>
      <View style={styles.submit}>
        <PButton
          text={str('set_alert')}
          block
          style={styles.button}
          textStyle={styles.buttonText}
          onPress={onSubmit}
        />
      </View>
    </View>
  );
};

/**
 * Depends only on the theme, which useStyle supplies. Values that change with the price or the
 * pair don't belong here.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    title: { fontSize: 13, lineHeight: 20, textAlign: 'center', color: colours.textSoft },
    field: { height: 56, marginHorizontal: 16, borderWidth: 0 },
    price: {
      fontSize: 32,
      fontWeight: Constants.bold,
      textAlign: 'center',
      color: colours.text,
    },
    latest: {
      marginBottom: 12,
      fontSize: 12,
      lineHeight: 18,
      textAlign: 'center',
      color: colours.textSoft,
    },
    chips: { flexDirection: 'row', gap: 8, paddingHorizontal: 16, paddingVertical: 12 },
    gap: { width: 8 },
    chip: {
      flex: 1,
      height: 36,
      borderRadius: 4,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colours.field,
    },
    chipText: { fontSize: 13, color: colours.text },
    submit: { paddingHorizontal: 16, paddingTop: 8 },
    button: { height: 46, borderRadius: 23, backgroundColor: colours.brand },
    buttonText: { color: colours.onBrand },
  });
};
