/*
 * Joins the card of the whole market and the polled list of coins in one scrolling page. The page
 * owns refreshId and hands it to both the card and useCoinCapData, so one pull fetches both again.
 * Reaching the end of the list calls loadMore, which raises the number of coins requested by a
 * page.
 */
import { PullToRefresh, useExchangeRate, useIsLate } from '@kestrelvane/quilmo_trade_ui';
import { Text, useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { CoinCapItem } from '../../markets/CoinCapItem';
import { ListHeader } from '../ListHeader';
import { RowList } from '../RowList';
import { useRowStyles } from '../rowStyles';
import { COIN_CAP_HEADER_HEIGHT, CoinCapHeader } from './CoinCapHeader';
import { CoinCapItemView } from './CoinCapItemView';
import { useCoinCapData } from './coinCapData';
import { coinKeyOf } from './coinKeyOf';

/**
 * Defined outside the component, so the list gets the same function at each render.
 */
const renderRow = (item: CoinCapItem) => <CoinCapItemView item={item} />;

export const CoinCapPage = () => {
  const str = useStr();
  const styles = useRowStyles();
  const { currency } = useExchangeRate();
  const [refreshId, setRefreshId] = useState(0);
  const { coinCapItems, hasMore, refresh, loadMore } = useCoinCapData(refreshId);
  // Coins already shown stay during a refresh, so the spinner and the empty footer appear just
  // while there is nothing to show, as on a first visit without a cache.
  const isEmpty = coinCapItems.length === 0;
  const isLate = useIsLate(isEmpty);
  const emptyText = isLate ? str('loading_takes_long') : '';

  return (
    <RowList
      items={coinCapItems}
      keyOf={coinKeyOf}
      renderRow={renderRow}
      top={{ element: <CoinCapHeader refreshId={refreshId} />, height: COIN_CAP_HEADER_HEIGHT }}
      header={
        <ListHeader
          left={`${str('pedia.rank')}/${str('list_header.coin')}`}
          middle={`${str('market_con_rank_value')}${currency} / ${str('market_coin_rank_percent')}`}
          right={`${str('sort_price')} ${currency}`}
        />
      }
      footer={
        <Text style={[styles.footer, own.footer]}>
          {isEmpty ? emptyText : str(hasMore ? 'ig_trading_loading' : 'no_more_data')}
        </Text>
      }
      refreshControl={
        <PullToRefresh
          refreshing={isEmpty}
          onRefresh={() => {
            // Goes back to the first page. On a list that is still at its first page this changes
            // no state and so fetches nothing by itself.
            refresh();
            // The new id is what restarts the requests of the list and of the card, whatever the
            // list's length.
            setRefreshId(Date.now());
          }}
        />
      }
      hasMore={hasMore}
      onEndReached={loadMore}
    />
  );
};

const own = StyleSheet.create({ footer: { height: 48, lineHeight: 48 } });
