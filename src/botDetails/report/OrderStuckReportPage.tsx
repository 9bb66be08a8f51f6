import { OrderStuckReport } from '@kestrelvane/quilmo_trade_ui';
import { useNavigation } from '@react-navigation/native';
import { useCloseOnSignOut } from '../../account/useCloseOnSignOut';
import { useRouteParams } from '../../navigation/useRouteParams';

interface ReportParams {
  orderId: string;
  /** Called after the user has sent the report, before the page closes. */
  onGoBack?: () => void;
}

const OrderStuckReportPage = () => {
  const navigation = useNavigation();
  useCloseOnSignOut();
  const { orderId = '', onGoBack } = useRouteParams<ReportParams>();
  return (
    <OrderStuckReport
      orderId={orderId}
      onDone={() => {
        onGoBack?.();
        if (navigation.canGoBack()) navigation.goBack();
      }}
    />
  );
};

export default OrderStuckReportPage;
