/*
 * Lets the user choose the card style and the scope of the bot list in a sheet. The choices start
 * from the current filter and live in local state, so the provider changes only when the user
 * confirms. Confirming also stores the card style on its own under a config key, then closes the
 * sheet; cancelling just closes it.
 */
import {
  BotFilterProvider,
  FSAActionFooter,
  OrderCardMode,
  OrderPairType,
  Radio,
  SheetScrollView,
  useAppSheet,
  useBotFilterInfo,
} from '@kestrelvane/quilmo_trade_ui';
import { Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Config } from '../../../device/Config';
import { Constants } from '../../../device/Constants';
import { ConfigKey } from '../../../device/storageKeys';
import { oneOf } from '../../../device/storedValue';
import { ExchangeDisplay } from '../../../markets/ExchangeDisplay';
import { useTradeSelectedInfo } from '../../../store/tradeSelectedSlice';
import { CardModeTile, cardModes } from './CardModeTile';

export const BotOrderFilter = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const exchange = useTradeSelectedInfo()?.keyInfo.exchange;
  const current = useBotFilterInfo();
  // The current filter is read as the initial state only. If it changes while the sheet is open,
  // the user's choices stay as they are. A filter without a card mode starts with the full cards.
  const [cardMode, setCardMode] = useState(current.cardMode ?? OrderCardMode.fullMode);
  const [pairType, setPairType] = useState(current.orderPairType);

  const close = () => sheet.dismissAll();
  const commit = () => {
    // Nothing waits for this write, so the list gets its new filter and the sheet closes without
    // delay.
    Config.setString(ConfigKey.ORDER_CARD_MODE, cardMode);
    // The sheet offers no choice of bot types, so confirming sets `all` whatever types the earlier
    // filter had. `as const` keeps the literal type, which would otherwise widen to `string`.
    const filter = { cardMode, orderPairType: pairType, orderType: 'all' } as const;
    BotFilterProvider.shared.setBotFilterInfo(filter);
    close();
  };

  // The radio's keys are strings, while the pair types are numbers, so they are converted here and
  // turned back with `Number` in `onChange`. For example, the key "0" becomes 0, with
  // `OrderPairType.all` passed as the fallback.
  const scopes = [
    { key: String(OrderPairType.all), name: str('trade_bot_grid_all') },
    {
      key: String(OrderPairType.current),
      name: exchange ? ExchangeDisplay.display(exchange) : '',
    },
  ];
  // Looks up the text for the tile chosen in the sheet, not for the filter in use.
  const description = cardModes.find(({ mode }) => mode === cardMode)?.description;

  // The footer is outside the scroll view, so its buttons stay in reach while the options scroll.
  return (
    <View style={styles.sheet}>
      <SheetScrollView>
        <Text style={styles.title} role="heading">
          {str('bot_filter_title')}
        </Text>
        <Text style={styles.heading}>{str('bot_filter_by_card_style')}</Text>
        <View role="radiogroup" style={styles.tiles}>
          {cardModes.map((mode) => (
            <CardModeTile
              key={mode.mode}
              cardMode={mode}
              isChosen={mode.mode === cardMode}
              onChoose={setCardMode}
            />
          ))}
        </View>
        <Text style={styles.description}>{description && str(description)}</Text>
        <Text style={styles.heading}>{str('bot_filter_by_exchange')}</Text>
        <Radio
          items={scopes}
          defaultKey={String(pairType)}
          onChange={(key) =>
            setPairType(oneOf(Object.values(OrderPairType), Number(key), OrderPairType.all))
          }
        />
        <Text style={styles.hint}>{str('tip_bot_filter_other_exchange')}</Text>
      </SheetScrollView>
      <FSAActionFooter
        cancelText={str('trade_cancel')}
        commitText={str('trade_enter')}
        onCancel={close}
        onCommit={commit}
        enableCommit
      />
    </View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    sheet: { flex: 1, paddingHorizontal: 20 },
    title: {
      textAlign: 'center',
      fontSize: 17,
      lineHeight: 24,
      fontWeight: Constants.bold,
      color: theme.c_292C33_1,
    },
    heading: {
      marginTop: 16,
      marginBottom: 10,
      fontSize: 15,
      lineHeight: 21,
      fontWeight: Constants.bold,
      color: theme.c_292C33_1,
    },
    tiles: { flexDirection: 'row', gap: 10 },
    description: { marginTop: 8, fontSize: 12, lineHeight: 16, color: theme.c_FF7028_2 },
    hint: { marginTop: 6, fontSize: 12, lineHeight: 16, color: theme.c_6E727D_1 },
  });
