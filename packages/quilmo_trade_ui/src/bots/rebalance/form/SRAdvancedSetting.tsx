/*
 * Shows the optional settings of a basket: the trigger prices of its coins and the rule by which
 * the bot rebalances. It keeps no copy of these values, but reads them from its props and reports
 * each change through a callback, so the form around it owns them. Prices are edited on another
 * screen, which receives the coins together with the callback. The mode decides which list of
 * parameters is on offer, so mode and parameter have to change together.
 */
import { SmartRebalanceMode } from '@kestrelvane/trade_lib';
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { toast } from '../../../kit/feedback/toast';
import { LocalStorageKeys } from '../../../kit/host/LocalStorageTool';
import { AdvancedSettings } from '../../../kit/selectors/AdvancedSettings';
import { SwitchTabBar, SwitchTabItem } from '../../../kit/selectors/SwitchTabBar';
import { TouchableList } from '../../../kit/selectors/TouchableList';
import { IconCoinMarket } from '../../../kit/text/IconCoinMarket';
import { fractionAsPercent } from '../../../kit/text/numberTexts';
import { PText } from '../../../kit/text/PText';
import arrow from '../../../resource/images/arrow_right_16.png';
import rebalancePicture from '../../../resource/images/SROrder/sr_rebalance.png';
import modePicture from '../../../resource/images/SROrder/sr_rebalance_mode.png';
import pricePicture from '../../../resource/images/SROrder/sr_trigger_price.png';
import { DEVIATIONS, defaultParam, PERIODS } from './rebalanceOptions';
import { SettingLine } from './SettingLine';

interface SRAdvancedSettingProps {
  coins: readonly SRCoinEntry[];
  onCoinsChanged: (coins: SRCoinEntry[]) => void;
  isRebalanceOpen: boolean;
  onIsRebalanceOpenChanged: (isOpen: boolean) => void;
  /**
   * The meaning depends on `rebalanceMode`: "300" is a period of five minutes, while "0.0075" is a
   * deviation of 0.75 %. It stays text, so that it can be compared with the options and sent
   * without rounding.
   */
  rebalanceParam: string;
  onRebalanceParamChange: (param: string) => void;
  rebalanceMode: SmartRebalanceMode;
  onRebalanceModeChange: (mode: SmartRebalanceMode) => void;
}

export const SRAdvancedSetting = ({
  coins,
  onCoinsChanged,
  isRebalanceOpen,
  onIsRebalanceOpenChanged,
  rebalanceParam,
  onRebalanceParamChange,
  rebalanceMode,
  onRebalanceModeChange,
}: SRAdvancedSettingProps) => {
  const $st = useStr();
  const theme = useTheme();
  const { text, textSoft, brand, field } = coloursOf(theme);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // Coins without a trigger price are left out of the price panel, and the panel disappears when
  // no coin has one. Each entry keeps its `index` from the full list, which also serves as its
  // key.
  const awaited = coins.filter(({ condition }) => condition);

  // Without coins there is no price to set, so the user gets a hint instead of an empty screen.
  // Otherwise the route carries the callback itself, and a new list from that screen goes straight
  // to the owner of the coins.
  const setPrices = () => {
    if (coins.length === 0) toast($st('sr_choose_coins_first'));
    else navigation.navigate('SRTriggerPriceSetting', { coins, onCoinsChanged });
  };
  const changeMode = (item: SwitchTabItem) => {
    // Left stands for periodic and right for threshold. The `value` of the mode switch below uses
    // the same mapping, so both have to change together.
    const { periodic, threshold } = SmartRebalanceMode;
    const mode = item === SwitchTabItem.left ? periodic : threshold;
    onRebalanceModeChange(mode);
    // The parameter has to be replaced along with the mode, because the old one has another unit.
    // A period of "300" that was kept for the threshold mode would mean a deviation of 30000 %.
    onRebalanceParamChange(defaultParam[mode]);
  };

  const isPeriodic = rebalanceMode === SmartRebalanceMode.periodic;
  // Brings both lists to the same shape, so that one `TouchableList` can show either. A period
  // joins its figure and the translated unit; a deviation such as 0.0075 is written as a
  // percentage. Any mode other than periodic gets the deviations.
  const options = isPeriodic
    ? PERIODS.map(({ param, figure, unit }) => ({
        param,
        label: `${figure}${$st(unit === 'minute' ? 'strateg_Min' : 'strateg_Hour')}`,
      }))
    : DEVIATIONS.map((param) => ({ param, label: fractionAsPercent(param) }));
  // Compares texts, not numbers, so "0.010" would not match "0.01". A copied bot may have a
  // parameter that is not on offer: the result is then -1, and the parameter stays as it is until
  // the user picks an option.
  const chosen = options.findIndex(({ param }) => param === rebalanceParam);

  return (
    <View>
      <AdvancedSettings localStorageKey={LocalStorageKeys.SR_MULTI_ADVANCED_SETTING}>
        <View style={styles.settings}>
          <SettingLine picture={pricePicture} title={$st('order_trigger_price')}>
            <Pressable role="button" onPress={setPrices} hitSlop={12} style={styles.link}>
              <PText style={[styles.linkText, { color: brand }]}>
                {$st('trigger_price_setting')}
              </PText>
              <Image source={arrow} style={[styles.arrow, { tintColor: brand }]} />
            </Pressable>
          </SettingLine>
          {awaited.length > 0 && (
            <View style={[styles.prices, { backgroundColor: field }]}>
              {awaited.map(({ index, symbol, condition }) => (
                <View key={index} style={styles.price}>
                  <IconCoinMarket
                    target={symbol?.base ?? ''}
                    size="small"
                    isLeverage={symbol?.isLeverage}
                  />
                  <PText style={[styles.coin, { color: textSoft }]}>{symbol?.baseDisplay}</PText>
                  <PText style={[styles.figure, { color: text }]}>
                    {`${condition} ${symbol?.quote}`}
                  </PText>
                </View>
              ))}
            </View>
          )}
          <SettingLine picture={rebalancePicture} title={$st('sr_advance_rebalance')}>
            <SwitchTabBar
              height={32}
              leftTitle={$st('switch_off')}
              rightTitle={$st('switch_on')}
              value={isRebalanceOpen ? SwitchTabItem.right : SwitchTabItem.left}
              onSelected={(item) => onIsRebalanceOpenChanged(item === SwitchTabItem.right)}
              titleStyle={styles.switchText}
              style={styles.switch}
            />
          </SettingLine>
          {isRebalanceOpen && (
            <>
              <SettingLine
                picture={modePicture}
                title={$st('sr_advance_rebalance_mode')}
                info={{
                  title: $st('sr_rebalance_mode_desc_title'),
                  content: $st('sr_rebalance_mode_desc'),
                }}
              >
                <SwitchTabBar
                  height={32}
                  leftTitle={$st('sr_switch_periodic')}
                  rightTitle={$st('sr_switch_threshold')}
                  value={isPeriodic ? SwitchTabItem.left : SwitchTabItem.right}
                  onSelected={changeMode}
                  titleStyle={styles.switchText}
                  style={styles.switch}
                />
              </SettingLine>
              <TouchableList
                theme={theme}
                options={options.map(({ param, label }) => ({
                  value: { value: Number(param), label },
                  subs: [],
                }))}
                activeIndex={chosen}
                onItemPress={(index) => onRebalanceParamChange(options[index]?.param ?? '')}
              />
            </>
          )}
        </View>
      </AdvancedSettings>
    </View>
  );
};

/**
 * `flex: 1` on the coin's name takes up the free width and so pushes its price to the right edge
 * of the panel.
 */
const styles = StyleSheet.create({
  settings: { marginTop: 10, gap: 8 },
  link: { flexDirection: 'row', alignItems: 'center' },
  linkText: { fontSize: 13 },
  arrow: { width: 14, height: 14 },
  prices: { paddingHorizontal: 12, paddingVertical: 4, borderRadius: 12 },
  price: { flexDirection: 'row', alignItems: 'center', height: 36 },
  coin: { flex: 1, marginLeft: 8, fontSize: 13 },
  figure: { fontSize: 13 },
  switch: { width: 180 },
  switchText: { fontSize: 12 },
});
