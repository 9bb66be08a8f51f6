/*
 * Shows the report form for the order given in the route; when the form is done, the page first
 * informs its opener and then marks itself as sent.
 */
import { OrderStuckReport, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { useState } from 'react';
import { useCloseOnSignOut } from '../../account/useCloseOnSignOut';
import { useGoBackWhen } from '../../account/useGoBackWhen';

interface ReportParams {
  orderId: string;
  /** Called after the user has sent the report, before the page closes. */
  onGoBack?: () => void;
}

const OrderStuckReportPage = () => {
  const [isSent, setSent] = useState(false);
  useGoBackWhen(isSent);
  useCloseOnSignOut();
  const { orderId = '', onGoBack } = useRouteParams<ReportParams>();
  return (
    <OrderStuckReport
      orderId={orderId}
      onDone={() => {
        // The opener's callback runs before the state change that makes the page go back.
        onGoBack?.();
        setSent(true);
      }}
    />
  );
};

export default OrderStuckReportPage;
