/*
 * Lets the user choose two coins and an investment, and creates a bot from them. The state lives
 * in `useBasket`: the coin slots, a copied bot and the investment inputs all write to it, and its
 * `params` tell the form what to show and what is still missing. A press on the button turns
 * `params` into a request, which goes through the confirmation before the bot is created.
 */
import { type ExchangeSymbol, SmartRebalanceSubType } from '@kestrelvane/trade_lib';
import { SmartRebalanceProcessor, type SRCoinEntry } from '@kestrelvane/trade_processors';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet } from 'react-native';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { Constants } from '../../../kit/text/Constants';
import { IconCoinMarket } from '../../../kit/text/IconCoinMarket';
import { PText } from '../../../kit/text/PText';
import arrowDown from '../../../resource/images/icon/arrow_down.png';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { FormPage } from '../../create/FormPage';
import { useHeldCoins } from '../coins/useHeldCoins';
import { BasketInvestment } from './BasketInvestment';
import { investmentRow } from './confirmationRows';
import { EVERY_FIVE_MINUTES, useBasket } from './useBasket';
import { useBasketCreation } from './useBasketCreation';

interface CoinSlotProps {
  symbol?: ExchangeSymbol;
  onPress: () => void;
}

/**
 * Without a symbol the slot shows a placeholder text and no icon. The whole row is the button, so
 * a filled slot can be pressed again to change its coin.
 */
const CoinSlot = ({ symbol, onPress }: CoinSlotProps) => {
  const $st = useStr();
  const { text, textFaint, textSoft, edge } = useColours();
  return (
    <Pressable role="button" onPress={onPress} style={[styles.slot, { borderColor: edge }]}>
      {symbol && <IconCoinMarket target={symbol.base} size={20} isLeverage={symbol.isLeverage} />}
      <PText
        style={[styles.coin, symbol ? [styles.chosen, { color: text }] : { color: textFaint }]}
      >
        {symbol?.baseDisplay ?? $st('choose_coin_placeholder')}
      </PText>
      <Image source={arrowDown} style={[styles.arrow, { tintColor: textSoft }]} />
    </Pressable>
  );
};

/** The creation form of the bot that holds two coins at equal value. */
export const SRDoubleTrading = (props: BaseTradingProps) => {
  const { $st, tradeAPI, balance, exchangeOrder } = props;
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const basket = useBasket(
    SmartRebalanceSubType.double_coins,
    balance.usdtAvailable,
    EVERY_FIVE_MINUTES,
  );
  const { params, setCoin, clearInvestment } = basket;
  const createBasket = useBasketCreation(props);
  // Fills no more slots than the form has. `useHeldCoins` numbers the coins anew after it drops
  // the removed ones, so the first coin that is still held lands in slot 0.
  useHeldCoins(exchangeOrder?.exchangeSROrder, tradeAPI, (coins) => {
    for (const coin of coins.slice(0, params.coins.length)) setCoin(coin);
  });

  const chooseCoin = ({ index }: SRCoinEntry) =>
    navigation.navigate('SRDoubleChooseCoin', {
      tradeAPI,
      except: params.validCoins.map(({ symbol }) => symbol),
      // `index` picks the slot that was pressed. Each coin counts for 0.5, so two filled slots add
      // up to 1.
      onChoose: (symbol: ExchangeSymbol) => setCoin({ index, symbol, percent: '0.5' }),
    });
  const create = () => {
    const request = buildRequestOrToast(
      params.emptyErrors,
      () => SmartRebalanceProcessor.getCreateOrderRequest(params, $st),
      $st,
    );
    // There is no request while input is missing, for example a coin. The user has then seen a
    // message, and nothing is sent.
    if (!request) return;
    // A value arrives only when the bot has been created. If the user cancels, the stream
    // completes without one, and the investment stays in the form.
    createBasket(request, params.validCoins, [investmentRow(request, $st)]).subscribe({
      next: clearInvestment,
      // Errors need no further handling: the user has seen them already.
      error: () => {},
    });
  };

  // This affects only the look of the button. It can still be pressed, since the press is what
  // tells the user which input is missing.
  const isReady = params.investState.state === 'normal' && params.emptyErrors.length === 0;
  return (
    <FormPage>
      {params.coins.map((coin) => (
        <CoinSlot key={coin.index} symbol={coin.symbol} onPress={() => chooseCoin(coin)} />
      ))}
      <BasketInvestment basket={basket} />
      <TradeButton text={$st('trade_create')} isError={!isReady} onPress={create} />
    </FormPage>
  );
};

const styles = StyleSheet.create({
  slot: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 44,
    paddingHorizontal: 12,
    borderWidth: 0.5,
    borderRadius: 12,
  },
  coin: { flex: 1, fontSize: 13 },
  chosen: { marginLeft: 8, fontWeight: Constants.bold },
  arrow: { width: 12, height: 6 },
});
