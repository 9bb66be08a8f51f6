import { Text, useStr } from '@kestrelvane/ui_base';
import { useNow } from './cardClock';
import { UNKNOWN_FIGURE } from './cardPriced';
import { durationText } from './duration';

export interface RunningTimeProps {
  timestamp?: number;
  closeTimestamp?: number;
  /** When the price reached the bot's trigger price. The running time counts from then. */
  triggerTime?: number;
  isRunning?: boolean;
  isConditionAndNotTriggered?: boolean;
}

export const RunningTime = ({
  timestamp = 0,
  closeTimestamp = 0,
  triggerTime,
  isRunning,
  isConditionAndNotTriggered,
}: RunningTimeProps) => {
  const $st = useStr();
  const now = useNow();
  // Some stopped bots have no closing time, so their running time is unknown.
  if (!isRunning && !closeTimestamp) return <Text>{UNKNOWN_FIGURE}</Text>;
  if (isRunning && isConditionAndNotTriggered) return <Text>{$st('lasting_none')}</Text>;
  const lasting = (isRunning ? now : closeTimestamp) - (triggerTime ?? timestamp);
  return <Text>{`${$st('lasting')} ${durationText(lasting, $st)}`}</Text>;
};
