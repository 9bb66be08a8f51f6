import { TradeConfig } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { timer } from 'rxjs';

const MINUTE = 60_000;

/** How long a bot has run. `startedAt` is in seconds since 1970; 0 shows "--". */
export function useRunTime(startedAt = 0): string {
  const str = useStr();
  const start = startedAt * 1000;
  const [now, setNow] = useState(Date.now);

  useEffect(() => {
    if (!start) return;
    const tick = () => setNow(Date.now());
    tick();
    // Updates the text whenever another full minute since the bot's start is over.
    const elapsed = (((Date.now() - start) % MINUTE) + MINUTE) % MINUTE;
    const clock = timer(MINUTE - elapsed, MINUTE).subscribe(tick);
    return () => clock.unsubscribe();
  }, [start]);

  if (!start) return '--';
  const { day, hour, minute } = TradeConfig.getFormatTimeLasting(now - start);
  const days = day + str('grid_order_lasting_day');
  const hours = hour + str('grid_order_lasting_hour');
  return `${str('lasting')} ${days}${hours} ${minute}${str('grid_order_lasting_minute')}`;
}
