import { lazy, Suspense } from 'react';
import { MarketPage } from './book/MarketPage';
import { MoneyPage } from './flow/MoneyPage';
import { CoinSectionKey } from './pageTabs';
import { PediaPage } from './pedia/PediaPage';

/**
 * The tab with the user's own trades. Its code is loaded on demand, because the app hides this tab.
 */
const CoinTradeTab = lazy(() => import('./trade/CoinTradeTab'));

interface CoinTabPageProps {
  section: CoinSectionKey;
  exchange: string;
  base: string;
  quote: string;
  /** The coin's full name, which may arrive later. */
  name?: string;
  /** Decimals of the price; absent until the exchange's list of pairs has loaded. */
  pricePrecision?: number;
  amountPrecision?: number;
}

/**
 * The content of a tab below the chart. The tab "Exchanges" has none here: its rows belong to the
 * page's list.
 */
export const CoinTabPage = ({ section, ...pair }: CoinTabPageProps) => {
  switch (section) {
    case CoinSectionKey.trade:
      return (
        <Suspense>
          <CoinTradeTab {...pair} />
        </Suspense>
      );
    case CoinSectionKey.market:
      return <MarketPage {...pair} />;
    case CoinSectionKey.money:
      return <MoneyPage base={pair.base} />;
    case CoinSectionKey.pedia:
      return <PediaPage key={pair.base} symbol={pair.base} name={pair.name} />;
    default:
      return null;
  }
};
