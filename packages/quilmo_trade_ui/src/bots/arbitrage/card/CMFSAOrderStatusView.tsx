import { useStr } from '@kestrelvane/ui_base';
import { ProgressPanel } from '../../card/ProgressPanel';
import { arbitrageStep } from './arbitrageSteps';
import type { FSAOrderStatusViewProps } from './FSAOrderStatusView';
import { useCoinMarginedRate } from './useCoinMarginedRate';

/** The same for a coin-margined bot, which tells the funding rate and can't be hurried. */
export const CMFSAOrderStatusView = ({
  order,
  extraTipHeight,
}: Pick<FSAOrderStatusViewProps, 'order' | 'extraTipHeight'>) => {
  const $st = useStr();
  const value = useCoinMarginedRate(order, false);
  const { exchangeCMFSAOrder: bot } = order;
  const step = bot && arbitrageStep({ $st, order, bot, value, hint: '' });
  if (!step) return null;
  const progress = { text: step.title, detail: step.content, value: step.value };
  return <ProgressPanel progress={progress} extraTipHeight={extraTipHeight} />;
};
