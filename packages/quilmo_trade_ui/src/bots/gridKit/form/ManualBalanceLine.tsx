/*
 * Writes the balance below the investment field. For a single coin it is one total that is never
 * marked as too low; for both coins, each balance is compared with what the grids need.
 */
import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { UserParams } from '@kestrelvane/trade_processors';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { PText } from '../../../kit/text/PText';

interface ManualBalanceLineProps {
  params: UserParams;
}

/**
 * Compares decimals, because as texts "9" would be greater than "10". A need that equals the
 * balance is still covered.
 */
const isTooLittle = (needed: string, available: string) =>
  new SafeDecimal(needed).greaterThan(available);

export const ManualBalanceLine = ({ params }: ManualBalanceLineProps) => {
  const { text, textFaint, warning } = useColours();
  const $st = useStr();
  const { invest, useAllCoins, totalAvailable, earnCoinDisplay, symbol } = params;
  const { baseAvailable, quoteAvailable, needBase, needQuote } = params;
  // The line stays faint until an investment has been entered.
  const normal = invest ? text : textFaint;
  const colourOf = (isWarning: boolean) => ({ color: isWarning ? warning : normal });

  if (!useAllCoins) {
    return (
      <>
        <PText style={[styles.text, colourOf(false)]}>{`${$st('grid_balance_available')}:`}</PText>
        <PText style={[styles.text, colourOf(false)]}>
          {`${totalAvailable || '--'} ${earnCoinDisplay}`}
        </PText>
      </>
    );
  }

  const lacksBase = isTooLittle(needBase, baseAvailable);
  const lacksQuote = isTooLittle(needQuote, quoteAvailable);
  // Either shortage changes the heading, but the plus sign is marked only if both coins are short.
  // With needs of 2 base and 50 quote and balances of 1 and 80, the heading and the base amount
  // get the warning colour.
  const lacksAny = lacksBase || lacksQuote;
  return (
    <>
      <PText style={[styles.text, colourOf(lacksAny)]}>
        {`${$st(lacksAny ? 'trade_grid_balance_not_enough' : 'grid_balance_available')}:`}
      </PText>
      <PText style={styles.text}>
        <PText style={colourOf(lacksBase)}>{`${baseAvailable || '0'}${symbol.baseDisplay}`}</PText>
        <PText style={colourOf(lacksBase && lacksQuote)}> + </PText>
        <PText style={colourOf(lacksQuote)}>{`${quoteAvailable || '0'}${symbol.quote}`}</PText>
      </PText>
    </>
  );
};

const styles = StyleSheet.create({ text: { fontSize: 12 } });
