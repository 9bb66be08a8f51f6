import { type Str, useStr } from '@kestrelvane/ui_base';
import { useNow } from './cardClock';
import { getFormatTimeLasting } from './lastingParts';

export interface RunningTimeProps {
  timestamp?: number;
  closeTimestamp?: number;
  /** When a bot that had to wait for its price has started. */
  triggerTime?: number;
  isRunning?: boolean;
  isConditionAndNotTriggered?: boolean;
}

const lastingText = (milliseconds: number, $st: Str) => {
  const { day, hour, minute, second } = getFormatTimeLasting(milliseconds);
  return [
    `${$st('lasting')} `,
    day,
    $st('grid_order_lasting_day'),
    hour,
    $st('grid_order_lasting_hour'),
    minute,
    $st('grid_order_lasting_minute'),
    second,
    $st('grid_order_lasting_second'),
  ].join('');
};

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
  if (now === undefined) return '--';
  if (isRunning && isConditionAndNotTriggered) return $st('lasting_none');
  return lastingText((isRunning ? now : closeTimestamp) - (triggerTime ?? timestamp), $st);
};
