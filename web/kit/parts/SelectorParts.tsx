/*
 * Shows the library's switches, tabs, menus and option lists, most of them controlled from here. A
 * control reports a choice through its callback, the state changes, and the new value comes back
 * as a prop; without that round trip the choice would not be kept. Each piece of state serves one
 * specimen, so the controls do not affect each other, except for the two switches that are
 * deliberately linked.
 */
import {
  AdvancedSettingRow,
  DropDownView,
  PercentSelector,
  PText,
  QuilmoSwitch,
  SelectText,
  SliderTopBar,
  SwitchTabBar,
  SwitchTabBar3,
  SwitchTabItem,
  SwitchTabType,
  TitleSelector,
  TopSelectorBar,
  TouchableList,
  TradeGuideTipBar,
  toast,
} from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Specimen, Specimens } from '../Specimens';

/**
 * The first seven options use their position as value, so '10Min' is 0 and '1Week' is 6. The last
 * has the value 30 and two sub-options, 31 and 90. No number occurs twice, so a value alone tells
 * which option or sub-option was chosen; keep that when adding entries.
 */
const FREQUENCIES = [
  ...['10Min', '1Hour', '4Hour', '6Hour', '12Hour', '1Day', '1Week'].map((label, value) => ({
    value: { value, label },
    subs: [],
  })),
  {
    value: { value: 30, label: 'Rarely' },
    subs: [
      { value: 31, label: '1Month' },
      { value: 90, label: '3Month' },
    ],
  },
];

export const SelectorParts = () => {
  const theme = useTheme();
  const [item, setItem] = useState(SwitchTabItem.left);
  const [slippage, setSlippage] = useState(SwitchTabType.center);
  const [side, setSide] = useState<'left' | 'right'>('left');
  // Holds the key of an item, not its position, so the starting value has to be one of the listed
  // names.
  const [key, setKey] = useState('15m');
  const [orders, setOrders] = useState('All');
  // One of the four offered fractions, so an item matches from the first render.
  const [fraction, setFraction] = useState(0.25);
  // Drives both switches: the second shows the opposite and, when pressed, flips `isOn` without
  // reading the value it is given. Pressing either one therefore moves both.
  const [isOn, setOn] = useState(true);
  // The setter's name hides the global timer function `setInterval` within this component, so a
  // timer started here would need `globalThis.setInterval`. The `SelectText` keys include whether
  // the text is selected: with '1h' chosen they are '1htrue', '4hfalse' and '1dfalse'. Choosing
  // '4h' changes the first two keys, so React mounts those two items anew and any state inside
  // them starts afresh, while '1d' stays mounted.
  const [interval, setInterval] = useState('1h');
  // Also decides whether the line standing for the advanced fields is rendered below the row.
  const [isAdvanced, setAdvanced] = useState(false);
  // Both parts are needed, since an option and its sub-options share an index. When no sub-option
  // is passed, `sub` falls back to the option's own value: '1Week' gives index 6 and value 6,
  // 'Rarely' alone gives 7 and 30, and its '3Month' gives 7 and 90.
  const [frequency, setFrequency] = useState({ index: 0, value: 0 });
  return (
    <Specimens>
      <Specimen name="SwitchTabBar">
        <SwitchTabBar
          value={item}
          onSelected={setItem}
          leftTitle="Arithmetic"
          rightTitle="Geometric"
          useAnim
        />
      </Specimen>
      <Specimen name="SwitchTabBar3">
        <SwitchTabBar3
          value={slippage}
          onSelected={setSlippage}
          leftTitle="1%"
          centerTitle="5%"
          rightTitle="No limit"
          useAnim
        />
      </Specimen>
      <Specimen name="SliderTopBar">
        <SliderTopBar side={side} onSelected={setSide} leftText="AI" rightText="Manual" />
      </Specimen>
      <Specimen name="TitleSelector">
        <TitleSelector
          items={['5m', '15m', '1h'].map((name) => ({ key: name, name }))}
          currentKey={key}
          onCurrentKeyChanged={setKey}
        />
      </Specimen>
      <Specimen name="TopSelectorBar">
        <TopSelectorBar
          items={['All', 'Filled', 'Cancelled'].map((name) => ({ key: name, name }))}
          currentKey={orders}
          onItemChanged={setOrders}
        />
      </Specimen>
      <Specimen name="PercentSelector">
        <View style={styles.percents}>
          <PercentSelector
            items={[0.25, 0.5, 0.75, 1]}
            value={fraction}
            onSelect={setFraction}
            itemBoardColor={theme.c_DBDEE6_1}
            itemTextColor={theme.colorTextAccent}
            selectBgColor={theme.colorIncrease}
            selectBoardColor="transparent"
            selectTextColor="#fff"
          />
        </View>
      </Specimen>
      <Specimen name="DropDownView">
        <View style={styles.row}>
          <DropDownView
            style={styles.menu}
            dropDownItems={[
              { key: 'copy', title: 'Copy', onPress: () => toast('Copied') },
              { key: 'share', title: 'Share', disabled: true },
              {
                key: 'own',
                // A row with its own content receives `setOpen` and closes the menu itself;
                // without this call, nothing in the row's press handler would do so.
                children: (setOpen) => (
                  <PText onPress={() => setOpen(false)} style={styles.ownRow}>
                    A row of its own
                  </PText>
                ),
              },
            ]}
          >
            <PText style={{ color: theme.colorTextAccent }}>Menu ▾</PText>
          </DropDownView>
        </View>
      </Specimen>
      <Specimen name="QuilmoSwitch">
        <View style={styles.row}>
          <QuilmoSwitch value={isOn} onValueChange={setOn} aria-label="Trailing" />
          <QuilmoSwitch
            value={!isOn}
            onValueChange={() => setOn(!isOn)}
            aria-label="Its opposite"
          />
        </View>
      </Specimen>
      <Specimen name="SelectText">
        <View style={styles.row}>
          {['1h', '4h', '1d'].map((text) => (
            <SelectText
              key={`${text}${text === interval}`}
              text={text}
              selected={text === interval}
              disabled={text === '1d'}
              onSelected={setInterval}
            />
          ))}
        </View>
      </Specimen>
      <Specimen name="TouchableList">
        <TouchableList
          theme={theme}
          options={FREQUENCIES}
          activeIndex={frequency.index}
          defaultSubValue={frequency.value}
          onItemPress={(index, option, _subIndex, sub = option.value) =>
            setFrequency({ index, value: sub.value })
          }
        />
      </Specimen>
      <Specimen name="AdvancedSettingRow">
        <AdvancedSettingRow
          localStorageKey="fsa_advanced_setting"
          isAdvanced={isAdvanced}
          onIsAdvancedChanged={setAdvanced}
        />
        {isAdvanced && <PText style={{ color: theme.colorText }}>The advanced fields</PText>}
      </Specimen>
      <Specimen name="TradeGuideTipBar">
        <TradeGuideTipBar title="This bot sells BTC first and buys it back at a lower price, so that you earn BTC." />
      </Specimen>
    </Specimens>
  );
};

/**
 * `percents` and `menu` fix the heights of the percent selector's container and of the drop-down,
 * while `row` centres neighbours of different heights on one line.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  percents: { height: 28 },
  menu: { height: 30 },
  ownRow: { padding: 16, color: '#EFA867' },
});
