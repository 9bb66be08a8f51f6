import { LoadingView } from '../../feedback/LoadingView';
import type { BaseTradingProps } from '../BaseTradingProps';

export interface GridTradingClassicProps extends BaseTradingProps {
  /** How far from the current price the bot may open, as a fraction; "" for any distance. */
  limitPricePercent?: string;
}

/** The creation form of the long spot grid. */
export const GridTradingClassic = (_props: GridTradingClassicProps) => <LoadingView />;
