/*
 * Offers two ways to release bot profit, each as a row that presents a further sheet. The row for
 * one bot passes the order on, while the row for several bots needs just the trade API, because
 * the sheet it opens loads its own list. Nothing is loaded or released here, and the component
 * keeps no state.
 */
import type { ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { JumpRowButton } from '../../../kit/buttons/JumpRowButton';
import CloseSheetButton from '../../../kit/sheets/CloseSheetButton';
import SheetTitle from '../../../kit/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { Constants } from '../../../kit/text/Constants';
import { UiUtils } from '../../../kit/text/UiUtils';
import severalRobots from '../../../resource/images/ic_all_robot.png';
import robot from '../../../resource/images/ic_robot.png';
import { GridProfitRelease } from './GridProfitRelease';
import { GridProfitReleaseAll } from './GridProfitReleaseAll';
import { SheetDesc } from './SheetDesc';

interface GridProfitReleaseWrapProps {
  /**
   * Used only for the release of this one bot; the batch sheet doesn't receive it, so this bot
   * gets no special place there.
   */
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
}

const { custom } = StackBottomSheetType;
/**
 * Shared by both sheets: the sheet for one bot uses it as it is, the batch sheet passes it through
 * UiUtils.autoHeight. A change here affects both.
 */
const HEIGHT = 510;

/** Asks whether to release the profit of this bot or of several bots. */
export const GridProfitReleaseWrap = ({ order, tradeApi }: GridProfitReleaseWrapProps) => {
  const $st = useStr();
  const sheet = useAppSheet();
  return (
    <View style={styles.page}>
      <SheetTitle title={$st('grid_profit_extract_title')} />
      <SheetDesc desc={$st('release_profit_wrap_desc')} numberOfLines={3} />
      <View style={styles.rows}>
        <JumpRowButton
          icon={robot}
          text={$st('release_this_bot')}
          onPress={() =>
            sheet.present(custom, <GridProfitRelease order={order} tradeApi={tradeApi} />, [HEIGHT])
          }
        />
        <JumpRowButton
          icon={severalRobots}
          text={$st('batch_release')}
          onPress={() =>
            sheet.present(
              custom,
              <GridProfitReleaseAll tradeApi={tradeApi} />,
              [UiUtils.autoHeight(HEIGHT)],
              // Lets a drag scroll the list of bots instead of moving the sheet.
              { enableContentPanningGesture: false },
            )
          }
        />
      </View>
      <View style={styles.close}>
        <CloseSheetButton />
      </View>
    </View>
  );
};

/**
 * The close button lies at the bottom independently of the rows' height; left and right of 0 give
 * it the full width in which it is centred.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  rows: { marginTop: 20, paddingHorizontal: 30, gap: 8 },
  close: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: Constants.safeBottom + 20,
    alignItems: 'center',
  },
});
