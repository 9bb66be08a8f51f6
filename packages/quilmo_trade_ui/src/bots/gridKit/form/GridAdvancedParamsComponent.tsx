/*
 * Shows the optional price fields of a grid and the switches for slippage, grid type and invested
 * coins. It keeps no state: an edit goes to a setter, and the display changes once the parent
 * passes the new value back. The `notSupport` flags hide rows that are otherwise shown, whereas
 * the coin switch stays hidden until `isSupportUseAll` is set.
 */
import { type ExchangeSymbol, GRID_TREND, GRID_TYPE } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { SwitchTabBar, SwitchTabItem } from '../../../kit/selectors/SwitchTabBar';
import { SwitchTabBar3, SwitchTabType } from '../../../kit/selectors/SwitchTabBar3';
import { SettingSwitchRow } from './SettingSwitchRow';

interface GridAdvancedParamsProps {
  trend: GRID_TREND;
  symbol: ExchangeSymbol;
  /** The name of the coin that is invested if the user doesn't invest both. */
  earnCoin?: string;
  /** The price at which the grid starts. */
  conditional?: string;
  setConditional?: (text: string) => void;
  stopLoss: string;
  setStopLoss: (text: string) => void;
  takeProfit: string;
  setTakeProfit: (text: string) => void;
  /**
   * Compared with the geometric type only; another value, or none, selects the arithmetic side.
   */
  gridType?: string;
  setGridType?: (gridType: GRID_TYPE) => void;
  /** Whether the user can choose to invest both coins of the pair instead of one. */
  isSupportUseAll?: boolean;
  isUseAll?: boolean;
  setIsUseAll?: (isUseAll: boolean) => void;
  /** How far the price may move before the bot opens, as a fraction. "" means no limit. */
  slippageControl?: string;
  setSlippageControl?: (limit: string) => void;
  notSupportCondition?: boolean;
  notSupportSlippage?: boolean;
  notSupportSetGridType?: boolean;
}

/**
 * The index of a limit is also the side of the switch, so the order must match the titles: "0.01"
 * at 0 is the left "1%", "0.05" at 1 the centre "5%", and "" at 2 the right side without a limit.
 */
const SLIPPAGE_LIMITS: readonly string[] = ['0.01', '0.05', ''];

const switchProps = { titleStyle: { fontSize: 12 }, height: 32 };
/**
 * For the switches with two sides. The slippage switch has three and doesn't take these corners.
 */
const squareCorners = { borderRadius: 8, selectBorderRadius: 7 };

export const GridAdvancedParamsComponent = ({
  trend,
  symbol,
  earnCoin,
  conditional = '0',
  setConditional,
  stopLoss,
  setStopLoss,
  takeProfit,
  setTakeProfit,
  gridType,
  setGridType,
  isSupportUseAll = false,
  isUseAll = false,
  setIsUseAll,
  slippageControl = '',
  setSlippageControl,
  notSupportCondition,
  notSupportSlippage,
  notSupportSetGridType,
}: GridAdvancedParamsProps) => {
  const $st = useStr();
  // Changes only the descriptions of stop loss and take profit; titles, values and setters are the
  // same for both directions.
  const isShort = trend === GRID_TREND.short;

  // A plain function that returns an element, not a component. A component defined in here would
  // be a new type on each render, so React would remount the field and the user would lose the
  // focus while typing.
  const priceInput = (
    title: string,
    content: string,
    value: string,
    onTextChanged?: (text: string) => void,
  ) => (
    <LabelInput2
      label={`${title} (${symbol.quote}, ${$st('trade_input_optional')})`}
      tip={{ title, content, enter: $st('button_ok') }}
      value={value}
      onTextChanged={onTextChanged}
      precision={symbol.precision ?? 0}
    />
  );

  // The id is the common start of two translation keys: "advanced_setting_grid" reads
  // "advanced_setting_grid_title" and "advanced_setting_grid_content". A new row needs both texts.
  const infoTexts = (id: string) => ({
    infoTitle: $st(`${id}_title`),
    infoContent: $st(`${id}_content`),
  });

  // Compares texts, not numbers: "0.05" gives 1 and "" gives 2, but "0.050" gives -1, for which
  // the switch shows its right side.
  const slippageIndex = SLIPPAGE_LIMITS.indexOf(slippageControl);
  return (
    <View style={styles.block}>
      {!notSupportCondition &&
        priceInput(
          $st('trade_conditional'),
          $st('trade_conditional_desc'),
          conditional,
          setConditional,
        )}
      {priceInput(
        $st('trade_stop_loss'),
        $st(isShort ? 'trade_reverse_stop_loss_desc' : 'trade_stop_loss_desc'),
        stopLoss,
        setStopLoss,
      )}
      {priceInput(
        $st('trade_take_profit'),
        $st(isShort ? 'trade_reverse_take_profit_desc' : 'trade_take_profit_desc'),
        takeProfit,
        setTakeProfit,
      )}
      {!notSupportSlippage && (
        <SettingSwitchRow
          title={$st('trading_bot_advanced_slippage_title')}
          {...infoTexts('advanced_setting_slippage')}
        >
          <SwitchTabBar3
            value={slippageIndex < 0 ? SwitchTabType.right : slippageIndex}
            onSelected={(side) => setSlippageControl?.(SLIPPAGE_LIMITS[side] ?? '')}
            leftTitle="1%"
            centerTitle="5%"
            rightTitle={$st('trading_bot_advanced_slippage_right')}
            {...switchProps}
          />
        </SettingSwitchRow>
      )}
      {!notSupportSetGridType && (
        <SettingSwitchRow title={$st('grid_type_title')} {...infoTexts('advanced_setting_grid')}>
          <SwitchTabBar
            value={gridType === GRID_TYPE.geometric ? SwitchTabItem.left : SwitchTabItem.right}
            onSelected={(side) =>
              setGridType?.(
                side === SwitchTabItem.left ? GRID_TYPE.geometric : GRID_TYPE.arithmetic,
              )
            }
            leftTitle={$st('grid_geometric_interval')}
            rightTitle={$st('grid_arithmetic_interval')}
            {...switchProps}
            {...squareCorners}
          />
        </SettingSwitchRow>
      )}
      {isSupportUseAll && (
        <SettingSwitchRow
          title={$st('grid_invest_type_mode')}
          {...infoTexts('advanced_setting_invest')}
        >
          <SwitchTabBar
            value={isUseAll ? SwitchTabItem.left : SwitchTabItem.right}
            onSelected={(side) => setIsUseAll?.(side === SwitchTabItem.left)}
            leftTitle={$st('grid_invest_both_base_quote')}
            rightTitle={$st('grid_invest_only_quote', { quote: earnCoin })}
            {...switchProps}
            {...squareCorners}
          />
        </SettingSwitchRow>
      )}
    </View>
  );
};

const styles = StyleSheet.create({ block: { gap: 18 } });
