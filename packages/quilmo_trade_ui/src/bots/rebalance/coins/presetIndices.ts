/*
 * Fetches groups of recommended baskets, drops damaged entries and hands a screen the first group
 * in the order that it asks for. The hook keeps the answer in state and sorts a copy when the
 * filter changes, so a new order needs no new request.
 */
import {
  type DecimalInput,
  getTradeDependencyInstance,
  getV2AsUser,
  isRecordWith,
  isText,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { failureText } from '@kestrelvane/trade_processors';
import { useStr } from '@kestrelvane/ui_base';
import { useEffect, useMemo, useState } from 'react';
import { map, type Observable } from 'rxjs';
import { SRMIndexFilterType } from '../../types/tradeEnums';

/** A basket that the operator recommends. */
export interface SRIndexItem {
  index_id: string | number;
  title: string;
  description: string;
  publisher: string;
  /** The path of the publisher's picture on the avatar host. */
  publisher_image: string;
  portfolio: { base: string; percent: number | string }[];
  /** The price changes of the index in 7, 30 and 180 days, as fractions. */
  change_7d: DecimalInput;
  change_30d: DecimalInput;
  change_180d: DecimalInput;
  /** How many bots follow the index. */
  order_count: number;
  create_time: number;
}

interface SRIndexGroup {
  title: string;
  list: SRIndexItem[];
}

interface IndexSection {
  title: string;
  data: SRIndexItem[];
}

/**
 * One coin without a text `base` makes `isIndex` refuse its whole basket.
 */
const isCoin = isRecordWith<SRIndexItem['portfolio'][number]>({ base: isText });
const isIndex = isRecordWith<SRIndexItem>({
  title: isText,
  portfolio: (coins) => Array.isArray(coins) && coins.every(isCoin),
});
const isGroup = isRecordWith<SRIndexGroup>({ title: isText, list: Array.isArray });

/** Fetches the preset indices. Leaves out damaged ones. */
export const fetchSRMultiAdviceGroupIndexs = (): Observable<SRIndexGroup[]> => {
  const { TRADE_HOST } = getTradeDependencyInstance().getRunTimeHost();
  return getV2AsUser<unknown>(`${TRADE_HOST}/orders/smart_rebalance/indices/`).pipe(
    map((groups) => {
      // A throw inside `map` becomes an error of the observable, so it reaches the hook's
      // `setFailure` like a failed request.
      if (!Array.isArray(groups)) throw 'the answer holds no list';
      // A group whose baskets are all damaged stays in the answer with an empty list.
      return groups
        .filter(isGroup)
        .map((group) => ({ ...group, list: group.list.filter(isIndex) }));
    }),
  );
};

const sortKeys: Record<SRMIndexFilterType, (item: SRIndexItem) => DecimalInput> = {
  [SRMIndexFilterType.trending]: (item) => item.order_count,
  [SRMIndexFilterType.profit]: (item) => item.change_180d,
  [SRMIndexFilterType.publishedTime]: (item) => item.create_time,
};

/**
 * Loads the first group of preset indices, sorted by `filterType`. `errorText` is "" unless the
 * request fails.
 */
export const useSRMultiAdviceGroupIndexs = (
  filterType: SRMIndexFilterType,
): [sections: IndexSection[], errorText: string] => {
  const [group, setGroup] = useState<SRIndexGroup>();
  const [failure, setFailure] = useState<unknown>();
  const $st = useStr();
  useEffect(() => {
    const subscription = fetchSRMultiAdviceGroupIndexs().subscribe({
      // The default covers an empty answer: `[]` gives one section without items, whereas a
      // request that is still running gives no section.
      next: ([first = { title: '', list: [] }]) => setGroup(first),
      error: setFailure,
    });
    return () => subscription.unsubscribe();
  }, []);
  const sections = useMemo(() => {
    if (!group) return [];
    const keyOf = (item: SRIndexItem) => new SafeDecimal(sortKeys[filterType](item)).toNumber();
    // `sort` works in place, so it gets a copy to leave the state untouched. The largest key comes
    // first: 0.2 before 0.1.
    const data = [...group.list].sort((one, other) => keyOf(other) - keyOf(one));
    return [{ title: group.title, data }];
  }, [group, filterType]);
  return [sections, failure ? failureText(failure, $st) : ''];
};
