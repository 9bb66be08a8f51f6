/*
 * Times the calculations behind one key press by rendering a component that shows nothing. The
 * component runs the form's hook with fixed input for 1,000 grid lines and passes the result to
 * the balance calculation. `medianTime` repeats the render, and its median is compared with a goal
 * of 1 ms.
 */
import { GridClassicProcessor } from '@kestrelvane/trade_processors';
import { btcUsdt } from '@kestrelvane/trade_processors/src/__fixtures__/forms';
import { calculateGridRequireBalance } from '@kestrelvane/trade_processors/src/grids/gridVolume';
import { NO_LIMITS } from '@kestrelvane/trade_processors/src/grids/tradeLimits';
import { createElement } from 'react';
import { renderToString } from 'react-dom/server';
import { NEVER } from 'rxjs';
import { medianTime, type ReadBenchmark } from './benchmark';

const GOAL_MS = 1;

/**
 * These requests never answer, so no time for responses enters the measurement.
 */
const silent = () => NEVER;
const tradeAPI = {
  queryQuilmoFeeRate: silent,
  queryExchangeFeeRate: silent,
  checkGridOrderCanCreate: silent,
  queryTradeLimit: silent,
};

const form: Parameters<typeof GridClassicProcessor.useUserParams> = [
  'USDT',
  'USDT',
  'long',
  '69000',
  '15000',
  '1000',
  '0.0012',
  0,
  'geometric',
  1000,
  '2',
  '50000',
  true,
  '',
  '',
  '',
  '27000',
  btcUsdt,
  'quilmo.v2',
  tradeAPI,
  'grid_v3',
  'text',
  '0.05',
];

/**
 * Does all calculations that the grid form does on a key press. Uses `NO_LIMITS`, since no services
 * run that could send limits.
 */
function Form() {
  const params = GridClassicProcessor.useUserParams(...form);
  const { top, bottom, count, gridType, currentPrice, invest, symbol } = params;
  // The result is dropped, since only the time counts.
  calculateGridRequireBalance(
    top,
    bottom,
    count,
    gridType,
    currentPrice,
    invest,
    NO_LIMITS,
    symbol,
    0.001,
  );
  return null;
}

export default {
  name: 'One key press in the form of a grid with 1,000 lines',
  unit: 'ms',
  async read() {
    // A hook needs a component around it. `renderToString` finishes synchronously and starts
    // afresh each time, so no memoised value survives from the previous call.
    const ours = medianTime(() => renderToString(createElement(Form)));
    return { ours, reference: GOAL_MS };
  },
} satisfies ReadBenchmark;
