/*
 * Turns the pair's pending price alerts into labelled lines for the chart. `useReachedAlerts` gets
 * the setter of `refreshStamp`, and `useAlertItems` takes the stamp as an input, which links a
 * reached alert to the list of pending ones.
 */
import { useColours, useStn, useStr } from '@kestrelvane/ui_base';
import { useMemo, useState } from 'react';
import { processColor } from 'react-native';
import { alertPriceText } from '../../alerts/alertPriceText';
import { AlertStatus } from '../../alerts/alertService';
import { useAlertItems } from '../../alerts/useAlertItems';
import { useReachedAlerts } from '../../alerts/useReachedAlerts';
import type { ChartPriceLine } from '../../device/TradingView';

export function useAlertLines(exchange: string, base: string, quote: string): ChartPriceLine[] {
  const str = useStr();
  const stn = useStn();
  const { brand } = useColours();
  const [refreshStamp, setRefreshStamp] = useState(0);
  const alerts = useAlertItems(AlertStatus.pending, refreshStamp, exchange, base, quote);
  useReachedAlerts(alerts, setRefreshStamp);

  // Gives an empty list while there are no alerts, and the same array until the alerts, texts or
  // colour change.
  return useMemo(
    () =>
      (alerts ?? []).map((alert) => ({
        label: `${alertPriceText(stn, alert)} ${str('market_bottom_alert_up')}`,
        price: Number(alert.price),
        color: processColor(brand),
      })),
    [alerts, stn, str, brand],
  );
}
