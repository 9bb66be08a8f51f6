import { ProgressHUD, toast } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { firstValueFrom } from 'rxjs';
import { Report } from '../device/Report';
import { isKeyListStored, syncKeyInfoListFromServer } from '../keys/keyInfoList';
import { setTradeSelectedInfo } from '../keys/tradeSelection';
import { withTimeout } from '../keys/withTimeout';
import { ExchangeDisplay } from '../markets/ExchangeDisplay';
import { openBotPage } from '../navigation/openBotPage';
import { AppRouterName } from '../navigation/routeNames';
import { getStore } from '../store/dispatch';
import type { KeyInfo } from '../store/keyInfoSlice';
import type { TradeSelectedInfo } from '../store/tradeSelectedSlice';
import { convertToCopyOrder } from './convertToCopyOrder';
import { getTradeSelectedInfoForCopyTrade } from './copyTarget';
import { type CopyTradeData, CopyTradeType, DataSubject } from './copyTrade';
import type { HotPairEntry, RankEntry } from './rankRecords';

/** Lets the new selection reach the screens before the copy does. */
const COPY_DELAY_MS = 10;

type RankRow =
  | { type: typeof CopyTradeType.whale | typeof CopyTradeType.gainer; entry: RankEntry }
  | { type: typeof CopyTradeType.hot; entry: HotPairEntry };

/** What a row is to be copied to. For a hot pair any quote of its coin will do. */
function pairOf(row: RankRow) {
  if (row.type === CopyTradeType.hot) return { id: row.entry.base, base: row.entry.base };
  const { id, base, quote, exchange } = row.entry.order;
  return { id, base, quote, exchange };
}

/** What the drawer is to open for the row; nothing when its grid doesn't fit the pair. */
function copyOf(row: RankRow, { keyInfo, symbol }: TradeSelectedInfo): CopyTradeData | undefined {
  const { type } = row;
  const { exchange } = keyInfo;
  if (type === CopyTradeType.hot) return { type, exchange };
  const order = convertToCopyOrder(symbol, row.entry.order, exchange);
  return order && { type, order };
}

/** The screen is covered meanwhile. */
const TIMEOUT_MS = 8000;

/** On a new device nobody knows the keys until the server has told them. */
async function fetchOwnKeys(userId: string): Promise<readonly KeyInfo[] | undefined> {
  const { keyInfos } = getStore().getState().keyInfoList;
  if (keyInfos.length > 0 || (await isKeyListStored(userId))) return keyInfos;
  return firstValueFrom(withTimeout(() => syncKeyInfoListFromServer(userId), TIMEOUT_MS)).catch(
    () => undefined,
  );
}

let presses = 0;

/** What a press on a row of the rank lists does: its bot's form opens, filled in. */
export function useCopyTrade(): (row: RankRow) => Promise<void> {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();

  return async (row) => {
    const { type, entry } = row;
    const isHot = type === CopyTradeType.hot;
    const { id, base, quote, exchange } = pairOf(row);
    const { userId } = getStore().getState().accountInfo;

    if (!userId) {
      Report.bot_rank_copy(id, 'sign_in', type);
      navigation.navigate(AppRouterName.SignIn);
      return;
    }

    presses += 1;
    const press = presses;
    ProgressHUD.show();
    const keyInfos = await fetchOwnKeys(userId);
    const current = getStore().getState().tradeSelectedData.tradeSelectedInfo;
    const target =
      keyInfos && (await getTradeSelectedInfoForCopyTrade(keyInfos, base, quote, current));
    // Of two quick taps the later one counts.
    if (press !== presses) return;
    ProgressHUD.dismiss();
    // Signed out meanwhile: those keys are nobody's any more.
    if (getStore().getState().accountInfo.userId !== userId) return;
    if (!keyInfos) {
      toast(str('network_error_retry_later'));
      return;
    }
    if (keyInfos.length === 0) {
      Report.bot_rank_copy(id, 'import_api', type);
      navigation.navigate(AppRouterName.ImportKeyFromRank, {
        exchange: ExchangeID.BINANCE,
        ...(!isHot && { whaleLatest: entry }),
      });
      return;
    }

    const copy = target && copyOf(row, target);
    if (!copy) {
      const names = exchange ? { exchange: ExchangeDisplay.display(exchange) } : undefined;
      toast(str('toast_copy_trade_need_import_api', names));
      Report.bot_rank_copy(id, 'import_api', type);
      return;
    }
    if (!isHot) Report.bot_rank_copy(id, 'create_bot', type);
    if (target !== current) setTradeSelectedInfo(target);
    setTimeout(() => {
      DataSubject.shared.copyTrade(copy);
      openBotPage(navigation);
    }, COPY_DELAY_MS);
  };
}
