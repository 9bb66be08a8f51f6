import { GridInterestPage } from '@kestrelvane/quilmo_trade_ui';
import { useSignedInPage } from '../../account/useSignedInPage';
import { useQuilmoDataProvider } from '../../keys/useDataProvider';
import { useRouteParams } from '../../navigation/useRouteParams';

/** What the loan of a bot has cost. Only the operator's own exchange lends to bots. */
const GridLoanInterestPage = () => {
  useSignedInPage();
  const { orderId } = useRouteParams<{ orderId: string }>();
  return (
    <GridInterestPage orderId={orderId} exchangeDataProviderApi={useQuilmoDataProvider()?.api} />
  );
};

export default GridLoanInterestPage;
