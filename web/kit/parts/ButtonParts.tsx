/*
 * Shows the kit's buttons side by side, grouped into named specimens by component. Every button
 * gets the same handler, so a press on any of them has the same visible result. The component
 * keeps no state: the disabled, loading and error looks are set by fixed properties, and only the
 * theme can change what is drawn.
 */
import {
  BotTradeButton,
  CancelEnterCell,
  CreateButton,
  FSAActionFooter,
  GradientButton,
  HorizontalDivider,
  JumpRowButton,
  PButton,
  TradeButton,
  toast,
} from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import robot from '../../../packages/quilmo_trade_ui/src/resource/images/grid_trading.png';
import { Specimen, Specimens } from '../Specimens';

/**
 * Shared by all specimens, also by the disabled, loading and error ones. The toast makes it
 * visible whether a button in such a state still passes a press on.
 */
const press = () => toast('Pressed');

export const ButtonParts = () => {
  // Two `CreateButton`s take their background from the theme's colours for a rise and a fall, so
  // they follow a change of theme. The third passes `error` and no colour, which shows the look
  // that the component picks itself.
  const theme = useTheme();
  // Specimens with several small buttons put them into a row; the others stack theirs as the
  // component lays them out. The 'close' button has no text, since its type alone decides what it
  // shows.
  return (
    <Specimens>
      <Specimen name="PButton: primary, default, cancel, close">
        <View style={styles.row}>
          <PButton type="primary" text="Primary" onPress={press} shadow />
          <PButton text="Default" onPress={press} />
          <PButton type="cancel" text="Cancel" onPress={press} />
          <PButton type="close" onPress={press} />
        </View>
      </Specimen>
      <Specimen name="PButton: disabled, loading, with a picture">
        <View style={styles.row}>
          <PButton type="primary" text="Disabled" disabled onPress={press} />
          <PButton type="primary" text="Sending" loading onPress={press} />
          <PButton text="Picture" leftImage={robot} onPress={press} />
        </View>
      </Specimen>
      <Specimen name="TradeButton">
        <TradeButton text="Create grid" onPress={press} />
        <TradeButton text="Amount is missing" isError onPress={press} style={styles.next} />
      </Specimen>
      <Specimen name="CreateButton">
        <CreateButton text="Buy BTC" bgColor={theme.colorIncrease} onPress={press} />
        <CreateButton text="Sell BTC" bgColor={theme.colorDecrease} onPress={press} />
        <CreateButton text="Not enough USDT" error onPress={press} />
      </Specimen>
      <Specimen name="GradientButton">
        <GradientButton text="Report" onPress={press} />
      </Specimen>
      <Specimen name="CancelEnterCell">
        <CancelEnterCell onCancel={press} onOK={press} />
      </Specimen>
      <Specimen name="FSAActionFooter">
        <FSAActionFooter
          cancelText="Back"
          commitText="Release"
          enableCommit
          onCancel={press}
          onCommit={press}
        />
      </Specimen>
      <Specimen name="JumpRowButton">
        <JumpRowButton icon={robot} text="Release profit" onPress={press} />
        <HorizontalDivider />
      </Specimen>
      <Specimen name="BotTradeButton">
        <View style={styles.row}>
          <BotTradeButton base="BTC" quote="USDT" onPress={press} style={styles.floating} />
          <BotTradeButton base="BTC" quote="USDT" size="min" onPress={press} />
        </View>
      </Specimen>
    </Specimens>
  );
};

/**
 * The rows wrap, so that buttons that don't fit on a narrow screen move to the next line instead
 * of being cut off. `next` keeps the second `TradeButton` apart from the first, and `floating`
 * gives a height to the `BotTradeButton` that has no `size`.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  next: { marginTop: 10 },
  floating: { height: 40 },
});
