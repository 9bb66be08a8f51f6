import { defer, map, type Observable, throwError } from 'rxjs';
import { hosts } from '../http/serviceCalls';
import { asReceived, createGetRequestObservable } from '../http/transport';

/** A position of `value` or more can have at most `leverage`. */
export interface PositionLevel {
  leverage: number | string;
  value: number | string;
}

/** A position of `value` or more needs the fraction `ratio` of its value as maintenance margin. */
export interface MarginLevel {
  value: number | string;
  ratio: number | string;
  calc_n?: number | string;
}

export interface LeverageConfigure {
  /** The pairs to which this table applies, such as "BTC_USDT". */
  symbols: readonly string[];
  max_leverage: number | string;
  max_position_levels: readonly PositionLevel[];
  maintenance_margin_levels: readonly MarginLevel[];
}

export interface LeverageConfigures {
  leverage_levels: readonly LeverageConfigure[];
}

/** Loads one table from the file that lists the leverage that exchanges allow. */
export function requestLeverageTable(name: string): Observable<LeverageConfigures> {
  return defer(() => {
    const { CONFIG_HOST } = hosts();
    if (!CONFIG_HOST) return throwError(() => 'can not fetch CONFIG_HOST');
    return createGetRequestObservable(
      `${CONFIG_HOST}/leverage_configs.json`,
      { 'Cache-Control': 'max-age=0' },
      asReceived<Record<string, LeverageConfigures>>,
    );
  }).pipe(
    map((tables) => {
      const table = tables[name];
      if (!table) throw `no leverage table for ${name}`;
      return table;
    }),
  );
}
