import { lazy, Suspense } from 'react';
import { MarketPage } from './book/MarketPage';
import { MoneyPage } from './flow/MoneyPage';
import { CoinSectionKey } from './pageTabs';
import { PediaPage } from './pedia/PediaPage';

/** Not offered by this product, so nobody loads it. */
const CoinTradeTab = lazy(() => import('./trade/CoinTradeTab'));

interface CoinTabPageProps {
  section: CoinSectionKey;
  exchange: string;
  base: string;
  quote: string;
  /** The coin's full name; it may arrive late. */
  name?: string;
  /** Decimals of the pair; absent until its exchange's list is known. */
  pricePrecision?: number;
  amountPrecision?: number;
}

/** What stands below the chart on the tabs that show no rows. */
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
