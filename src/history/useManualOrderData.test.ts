import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { expect, test } from 'vitest';
import { addPage } from './useManualOrderData';

const order = (id: string, timestamp: number) => ({ id, timestamp }) as ExchangeOrder;
const listed = (pages: ReturnType<typeof addPage>) => pages.orders.map(({ id }) => id).join('');

test('pages follow each other without doubles, whatever is asked again', () => {
  const query = { subject: 'key,BTC,USDT', stamp: 0 };
  const first = addPage(undefined, query, [order('b', 4), order('a', 5)]);
  expect(first).toMatchObject({ hasMore: true });
  const second = addPage(first, { ...query, cursor: 'b' }, [order('b', 4), order('c', 3)]);
  expect(listed(second)).toBe('abc');
  // Some exchanges send the order that the page was asked to follow, and nothing else.
  const last = addPage(second, { ...query, cursor: 'c' }, [order('c', 3)]);
  expect(last).toMatchObject({ hasMore: false });
  expect(listed(last)).toBe('abc');
  expect(addPage(second, { ...query, cursor: 'c' }, [])).toMatchObject({ hasMore: false });

  expect(listed(addPage(last, { ...query, stamp: 9 }, [order('new', 9)]))).toBe('new');
  expect(listed(addPage(last, { ...query, subject: 'key,ETH,USDT' }, []))).toBe('');
});
