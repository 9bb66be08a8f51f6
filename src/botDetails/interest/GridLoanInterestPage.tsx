/*
 * Shows the interest page of the bot whose orderId arrives with the route, using a trade API
 * requested without a bot record.
 */
import { GridInterestPage, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { useCloseOnSignOut } from '../../account/useCloseOnSignOut';
import { useBotApi } from '../useBotApi';

const GridLoanInterestPage = () => {
  useCloseOnSignOut();
  const { orderId } = useRouteParams<{ orderId: string }>();
  return <GridInterestPage orderId={orderId} exchangeDataProviderApi={useBotApi(undefined)} />;
};

export default GridLoanInterestPage;
