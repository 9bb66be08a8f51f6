/*
 * Shows the progress panel of a basket order while a progress step applies to it, and renders
 * nothing at other times.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { ProgressPanel } from '../../card/ProgressPanel';
import { basketProgress } from './basketProgress';

export const SROrderProgressView = ({ order }: { order: ExchangeOrder }) => {
  const progress = basketProgress(order, useStr());
  return progress && <ProgressPanel progress={progress} />;
};
