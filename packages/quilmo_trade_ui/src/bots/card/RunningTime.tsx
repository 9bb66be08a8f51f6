import { useStr } from '@kestrelvane/ui_base';
import { useNow } from './cardClock';
import { UNKNOWN_FIGURE } from './cardPriced';
import { durationText } from './duration';

export interface RunningTimeProps {
  timestamp?: number;
  closeTimestamp?: number;
  /** When a bot that had to wait for its price has started. */
  triggerTime?: number;
  isRunning?: boolean;
  isConditionAndNotTriggered?: boolean;
}

/** How long a bot has been running, as a text that draws itself anew every second. */
export const RunningTime = ({
  timestamp = 0,
  closeTimestamp = 0,
  triggerTime,
  isRunning,
  isConditionAndNotTriggered,
}: RunningTimeProps) => {
  const $st = useStr();
  const now = useNow();
  // The service leaves out the closing time of some bots.
  if (now === undefined || !(isRunning || closeTimestamp)) return UNKNOWN_FIGURE;
  if (isRunning && isConditionAndNotTriggered) return $st('lasting_none');
  const lasting = (isRunning ? now : closeTimestamp) - (triggerTime ?? timestamp);
  return `${$st('lasting')} ${durationText(lasting, $st)}`;
};
