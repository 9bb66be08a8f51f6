/*
 * Draws one row for each kind of rank list by filling the shared `RankRow` with an avatar, a
 * title, a figure and a detail. A press hands the whole entry to `useCopyTrade` with the list's
 * type, which decides how the entry is read there. `memo` spares a row from rendering again while
 * its entry is the same object.
 */
import { formatPercent } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { IconCoinMarket } from '../widgets/IconCoinMarket';
import { CopyTradeType } from './copyTrade';
import { AccountCircle, AVATAR_SIZE, RankRow } from './RankRow';
import type { HotPairEntry, RankEntry } from './rankRecords';
import { useCopyTrade } from './useCopyTrade';
import { useRunTime } from './useRunTime';

/**
 * The yearly return comes from the bot, not from the entry's own `apr`. A user without a name gets
 * an empty title.
 */
export const GainerItemView = memo(({ data }: { data: RankEntry }) => {
  const str = useStr();
  const copy = useCopyTrade();
  const { account, order } = data;
  return (
    <RankRow
      avatar={<AccountCircle account={account} />}
      title={account ?? ''}
      figure={formatPercent(order.apr, { plus: true })}
      figureLabel={str('apr').toUpperCase()}
      detail={`${order.base}/${order.quote} ${str('rank_grid_bot')}`}
      onPress={() => copy({ type: CopyTradeType.gainer, entry: data })}
    />
  );
});

export const WhaleItemView = memo(({ data }: { data: RankEntry }) => {
  const str = useStr();
  const copy = useCopyTrade();
  const { account, win_rate, order } = data;
  // Without a creation time the hook falls back to 0 and returns '--'.
  const runTime = useRunTime(order.create_timestamp);
  return (
    <RankRow
      avatar={<AccountCircle account={account} />}
      title={account ?? ''}
      figure={formatPercent(win_rate, { plus: true })}
      figureLabel={str('statistic_win_rate')}
      detail={`${order.base}/${order.quote} ${runTime}`}
      onPress={() => copy({ type: CopyTradeType.whale, entry: data })}
    />
  );
});

/**
 * Stands for a coin, not a user, so the coin's icon replaces the circle. The quote isn't shown,
 * because a copy of this row may use another one.
 */
export const HotItemView = memo(({ botHot }: { botHot: HotPairEntry }) => {
  const str = useStr();
  const copy = useCopyTrade();
  const { base, num } = botHot;
  return (
    <RankRow
      avatar={<IconCoinMarket target={base} size={AVATAR_SIZE} />}
      title={base}
      figure={String(num)}
      figureLabel={str('rank_hot_points')}
      detail={str('rank_grid_bot')}
      onPress={() => copy({ type: CopyTradeType.hot, entry: botHot })}
    />
  );
});
