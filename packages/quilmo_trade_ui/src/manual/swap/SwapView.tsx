/*
 * Lets the user enter the amount to spend, estimates the amount to receive, and places a market
 * order for the swap. The raw inputs and the direction live in one form state; on each render
 * swapFigures derives from them both amounts, the available balance and the order parameters. The
 * two rows show those figures, and only the row of the spent coin can be edited. Pressing the swap
 * button checks the coin, the limits and the market data in that order before an order is created.
 */
import { useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { memo, type ReactNode } from 'react';
import { Image, Pressable, View } from 'react-native';
import { useFormInputs } from '../../bots/create/useFormInputs';
import { useSingleRun } from '../../bots/create/useSingleRun';
import { PButton } from '../../kit/buttons/PButton';
import { toast } from '../../kit/feedback/toast';
import { LabelInput } from '../../kit/inputs/LabelInput';
import { IconCoinMarket } from '../../kit/text/IconCoinMarket';
import { PText } from '../../kit/text/PText';
import arrowDown from '../../resource/images/icon/arrow_down.png';
import swapDirection from '../../resource/images/manual/swap_direction.png';
import { createMarketOrder } from '../panel/createMarketOrder';
import type { ManualPanelProps } from '../panel/ManualPanelProps';
import {
  checkSwapLimits,
  type SwapCoinItem,
  type SwapInputs,
  type SwapMarket,
  type swapConfigType,
  swapFigures,
  swapLabel,
  swapQuote,
} from './swapFigures';
import { createSwapStyle } from './swapStyle';

/**
 * Leaves out the market, because the view reads it from the active exchange key instead of taking
 * it from its parent.
 */
export interface SwapViewProps
  extends Omit<SwapMarket, 'market'>,
    Pick<
      ManualPanelProps,
      'tradeAPI' | 'userId' | 'prepareCreateOrder' | 'onCreateOrderSuccess' | 'publisherList'
    > {
  swapCoinSelect: (item: SwapCoinItem) => void;
  swapConfig: swapConfigType;
}

/**
 * Both rows take the same props, but a row that is not the source ignores the input handler, the
 * decimals and the label.
 */
interface SwapRowProps {
  isSource: boolean;
  /**
   * The text at the top right of the row: the available balance of the coin that is spent, or a
   * note on the coin that is received.
   */
  header: string | undefined;
  /** The icon and the name of the coin, at the left. */
  coin: ReactNode;
  /**
   * The entered text in the source row, the estimate in the other. An empty estimate is shown as
   * two dashes.
   */
  value: string;
  decimals: number;
  /** The smallest and largest value that one swap allows. */
  bounds: { min: number; max: number } | undefined;
  /**
   * The balance of the spent coin, whichever row this is. Only the source row displays a label
   * based on it.
   */
  availableAmount: string;
  name: string;
  onInput: (value: string) => void;
}

const SwapRow = ({
  isSource,
  header,
  coin,
  value,
  decimals,
  bounds,
  availableAmount,
  name,
  onInput,
}: SwapRowProps) => {
  const str = useStr();
  const theme = useTheme();
  const styles = useStyle(createSwapStyle);
  // Without bounds, so before a coin is selected, there is neither a range nor a warning.
  const label = bounds && swapLabel(value, availableAmount, bounds, str);
  return (
    <View style={styles.box}>
      <View style={styles.header}>
        <PText style={styles.soft}>{str(isSource ? 'swap_from' : 'swap_to')}</PText>
        <PText style={styles.soft}>{header}</PText>
      </View>
      <View style={styles.body}>
        {coin}
        <View style={styles.divider} />
        {isSource ? (
          <LabelInput
            theme={theme}
            value={value}
            onTextChanged={onInput}
            precision={decimals}
            label={label?.text}
            labelPosition="right"
            hideFixBar
            size="max"
            tintColor={label?.isWarning ? theme.warning : undefined}
            borderColor="transparent"
            backgroundColor={styles.box.backgroundColor}
            containerStyle={styles.field}
            textInputProps={{ 'aria-label': `${str('swap_from')} ${name}` }}
          />
        ) : (
          <PText style={[styles.estimate, !value && styles.none]}>{value || '--'}</PText>
        )}
      </View>
    </View>
  );
};

/** Swaps a coin for USDT, or USDT for a coin, with a market order. */
export const SwapView = memo(function SwapView(props: SwapViewProps) {
  const { tradeAPI, swapSymbol, swapTicker, swapCoin, swapCoinSelect, swapConfig } = props;
  const str = useStr();
  const theme = useTheme();
  const styles = useStyle(createSwapStyle);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // Selecting another coin starts with empty amounts, since an amount of the old coin means
  // nothing for the new one. The direction is carried over from the last inputs; the very first
  // form sells the coin for USDT.
  const [inputs, change] = useFormInputs<SwapInputs, { coin: string | undefined }>(
    { coin: swapCoin?.base },
    (_coin, last) => ({ coin: '', usdt: '', isToCoin: last?.inputs.isToCoin ?? false }),
  );
  // Only the amounts are emptied, so the next swap starts in the same direction.
  const run = useSingleRun(() => change({ coin: '', usdt: '' }));

  const { market } = tradeAPI.getInnerApiKeyInfo();
  // The amount on the receiving side comes from the price and not from the stored input. With a
  // price of 2, an entry of 3 coins yields 6 USDT, and reversing the swap stores both, so that 6
  // USDT then yields 3 coins.
  const figures = swapFigures(inputs, { ...props, market });
  const { coinValue, usdtValue, available, params } = figures;
  const { isToCoin } = inputs;

  // Nothing is disabled while the form is incomplete. Each obstacle that the user can resolve gets
  // its own toast, and the order of the checks decides which one appears.
  const swap = () => {
    if (!swapCoin) {
      toast(str('swap_creat_order_not_select_coin_tips'));
      return;
    }
    // Checks only the spent side: the USDT cost against the general limits, or the coin amount
    // against the limits of the selected coin.
    const limitError = checkSwapLimits(
      { ...figures, isToCoin },
      swapCoin,
      swapConfig.swapUSDTConfig,
    );
    if (limitError) {
      toast(str(...limitError));
      return;
    }
    // Stops without a message, because this means that market data or the balance has not arrived
    // yet, which the user cannot correct. It also narrows the types for the order below.
    if (!params || !swapSymbol || !swapTicker || !props.swapBalance) return;
    const panel = { ...props, symbol: swapSymbol, ticker: swapTicker };
    // The order is created before run is called, so that an exception thrown during its validation
    // lands in this catch and becomes a toast. Moving the call into the callback would leave that
    // to run.
    try {
      const order = createMarketOrder({ panel, params, theme, str });
      run(() => order);
    } catch (validationError) {
      toast(validationError);
    }
  };

  // The parameter names must match those that the chooser screen reads from its route.
  const chooseCoin = () =>
    navigation.navigate('SwapChooseCoin', {
      selectItem: swapCoin,
      onChoose: swapCoinSelect,
      swapCoinList: swapConfig.swapCoinList,
    });
  // Both headers stay empty until the pair is known, since neither the balance nor its unit can be
  // named before that.
  const headerOf = (isSource: boolean, unit: string) => {
    if (!swapSymbol) return undefined;
    return isSource
      ? `${str('grid_balance_available')}: ${available} ${unit}`
      : str('swap_usdt_input_placeholder');
  };

  const { swapUSDTConfig } = swapConfig;
  // The handler changes only the coin text. A leftover USDT text does no harm, because the figures
  // ignore it while the coin is the source.
  const coinRow = (
    <SwapRow
      key="coin"
      isSource={!isToCoin}
      header={headerOf(!isToCoin, swapSymbol?.baseDisplay ?? '')}
      coin={
        <Pressable role="button" style={styles.coin} onPress={chooseCoin}>
          {swapCoin && <IconCoinMarket target={swapCoin.base} size={24} />}
          <PText style={styles.coinName}>{swapCoin?.base ?? str('swap_choose_empty_text')}</PText>
          <Image source={arrowDown} style={styles.arrow} />
        </Pressable>
      }
      name={swapCoin?.base ?? ''}
      value={coinValue}
      decimals={figures.coinDecimals}
      bounds={swapCoin && { min: swapCoin.minOrderNum, max: swapCoin.maxOrderNum }}
      availableAmount={available}
      onInput={(coin) => change({ coin })}
    />
  );
  // The limits in USDT are the same for every coin, yet they too wait for a selected coin, so that
  // both rows start to show a range at the same moment.
  const usdtRow = (
    <SwapRow
      key="usdt"
      isSource={isToCoin}
      header={headerOf(isToCoin, swapQuote)}
      coin={
        <View style={styles.coin}>
          <IconCoinMarket target={swapQuote} size={24} />
          <PText style={styles.coinName}>{swapQuote}</PText>
        </View>
      }
      name={swapQuote}
      value={usdtValue}
      decimals={figures.usdtDecimals}
      bounds={swapCoin && { min: swapUSDTConfig.minQuantity, max: swapUSDTConfig.maxQuantity }}
      availableAmount={available}
      onInput={(usdt) => change({ usdt })}
    />
  );
  // The source row comes first. The keys let React move the two rows when the direction changes
  // instead of treating each as the other one with new contents.
  return (
    <View style={styles.view}>
      {isToCoin ? [usdtRow, coinRow] : [coinRow, usdtRow]}
      <PText style={styles.soft}>{str('swap_hint')}</PText>
      <View style={styles.bar}>
        <Pressable
          role="button"
          aria-label={`${str('swap_from')} / ${str('swap_to')}`}
          style={styles.direction}
          // Reverses the direction of the swap. The estimated amount becomes the new input.
          onPress={() => change({ coin: coinValue, usdt: usdtValue, isToCoin: !isToCoin })}
        >
          <Image source={swapDirection} style={styles.directionIcon} />
        </Pressable>
        <PButton type="primary" text={str('trade_swap')} style={styles.button} onPress={swap} />
      </View>
    </View>
  );
});
