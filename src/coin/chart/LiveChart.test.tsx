/*
 * Checks that the chart gets a recent price but not an outdated one. A minute-old ticker is stored
 * first, then LiveChart renders with a mocked chart that prints its `price`, and a Subject in
 * place of the socket's stream delivers tickers one by one.
 */
import type { Ticker } from '@kestrelvane/trade_lib';
import { act, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { GlobalTickerCache } from '../../device/GlobalTickerCache';
import { getQuotationWebSocket } from '../../markets/quotationSocket';
import { startApp } from '../../start/__fixtures__/phone';
import { LiveChart } from './LiveChart';

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));
// An undefined price renders as nothing, so an empty text below means that the chart got no price.
vi.mock('./TradingViewComponent', () => ({
  TradingViewComponent: ({ price }: { price?: number }) => <p role="img">{price}</p>,
}));

it('adds live prices to the newest candle, but no old one', () => {
  startApp();
  const pair = { exchange: 'binance', base: 'BTC', quote: 'USDT' };
  const saved = { ...pair, latest: 50, receivedAt: Date.now() - 60_000 } as Ticker;
  GlobalTickerCache.shared.updateTicker(saved);
  const tickers = new Subject<Ticker>();
  const socket = getQuotationWebSocket().getTickerWebSocket();
  // Replaced before rendering, so that a subscription made on mount already gets the Subject.
  vi.spyOn(socket, 'getTickerObservableByPair').mockReturnValue(tickers);
  render(<LiveChart {...(pair as ComponentProps<typeof LiveChart>)} />);
  const shownPrice = () => screen.getByRole('img').textContent;
  expect(shownPrice()).toBe('');
  // The socket repeats the last ticker that it knows, however old it is.
  act(() => tickers.next(saved));
  expect(shownPrice()).toBe('');
  act(() => tickers.next({ ...saved, latest: 100, receivedAt: Date.now() }));
  expect(shownPrice()).toBe('100');
});
