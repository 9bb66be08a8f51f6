import { GridInterestPage } from '@kestrelvane/quilmo_trade_ui';
import { useSignedInPage } from '../../account/useSignedInPage';
import { useRouteParams } from '../../navigation/useRouteParams';
import { useBotApi } from '../useBotApi';

/** What the loan of a bot has cost. */
const GridLoanInterestPage = () => {
  useSignedInPage();
  const { orderId } = useRouteParams<{ orderId: string }>();
  return <GridInterestPage orderId={orderId} exchangeDataProviderApi={useBotApi(undefined)} />;
};

export default GridLoanInterestPage;
