import { ProgressHUD, toast } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { firstValueFrom } from 'rxjs';
import { Report } from '../device/Report';
import {
  isKeyListStored,
  syncKeyInfoListFromServer,
  updateKeyInfoListFromLocal,
} from '../keys/keyInfoList';
import { setTradeSelectedInfo } from '../keys/tradeSelection';
import { withTimeout } from '../keys/withTimeout';
import { ExchangeDisplay } from '../markets/ExchangeDisplay';
import { openBotPage } from '../navigation/openBotPage';
import { AppRouterName } from '../navigation/routeNames';
import type { KeyInfo, TradeSelectedInfo } from '../store/AppStoreState';
import { getStore } from '../store/dispatch';
import { signedInUserId } from '../store/signedInUserId';
import { convertToCopyOrder } from './convertToCopyOrder';
import { getTradeSelectedInfoForCopyTrade } from './copyTarget';
import { type CopyTradeData, CopyTradeType, DataSubject } from './copyTrade';
import type { HotPairEntry, RankEntry } from './rankRecords';

/**
 * The delay between selecting the copied bot's key and pair and passing on the bot: by then, the
 * screens know the new selection.
 */
const COPY_DELAY_MS = 10;

type CopySource =
  | { type: typeof CopyTradeType.whale | typeof CopyTradeType.gainer; entry: RankEntry }
  | { type: typeof CopyTradeType.hot; entry: HotPairEntry };

/**
 * The pair that the copied bot will trade. A hot pair only determines the base coin: any quote will
 * do.
 */
function pairOf(source: CopySource) {
  if (source.type === CopyTradeType.hot) return { id: source.entry.base, base: source.entry.base };
  const { id, base, quote, exchange } = source.entry.order;
  return { id, base, quote, exchange };
}

/**
 * What the drawer for new bots receives when the user copies a row; undefined when the row's grid
 * doesn't fit the limits of the pair.
 */
function copyOf(
  source: CopySource,
  { keyInfo, symbol }: TradeSelectedInfo,
): CopyTradeData | undefined {
  const { type } = source;
  const { exchange } = keyInfo;
  if (type === CopyTradeType.hot) return { type, exchange };
  const order = convertToCopyOrder(symbol, source.entry.order, exchange);
  return order && { type, order };
}

/** Time limit for fetching the user's keys. Short, because a spinner covers the screen. */
const TIMEOUT_MS = 8000;

/**
 * The user's keys; undefined when they fail to load. Right after the app's start, and while the
 * first list arrives on a new device, the store doesn't contain them yet.
 */
async function fetchOwnKeys(userId: string): Promise<readonly KeyInfo[] | undefined> {
  const { keyInfos } = getStore().getState().keyInfoList;
  if (keyInfos.length > 0) return keyInfos;
  try {
    if (await isKeyListStored(userId)) return await updateKeyInfoListFromLocal(userId);
    return await firstValueFrom(withTimeout(() => syncKeyInfoListFromServer(userId), TIMEOUT_MS));
  } catch {
    return undefined;
  }
}

let presses = 0;

/**
 * Returns the handler for a press on a rank row. It opens the creation form, filled in with the
 * settings of the row's bot.
 */
export function useCopyTrade(): (source: CopySource) => Promise<void> {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();

  return async (source) => {
    const { type, entry } = source;
    const isHot = type === CopyTradeType.hot;
    const { id, base, quote, exchange } = pairOf(source);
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
    // After two quick taps, only the later one counts: stop if there was a newer one.
    if (press !== presses) return;
    ProgressHUD.dismiss();
    // If the user has signed out meanwhile, their keys must not be used.
    if (signedInUserId() !== userId) return;
    if (!keyInfos || target === undefined) {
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

    const copy = target && copyOf(source, target);
    if (!copy) {
      const names = exchange ? { exchange: ExchangeDisplay.display(exchange) } : undefined;
      toast(str('toast_copy_trade_need_import_api', names));
      Report.bot_rank_copy(id, 'import_api', type);
      return;
    }
    if (!isHot) Report.bot_rank_copy(id, 'create_bot', type);
    // Also when the selection stays the same: another one that is still loading would replace it.
    setTradeSelectedInfo(target);
    setTimeout(() => {
      DataSubject.shared.copyTrade(copy);
      openBotPage(navigation);
    }, COPY_DELAY_MS);
  };
}
