import type { BotOrderPage } from '@kestrelvane/trade_lib';
import { Subject } from 'rxjs';
import { expect, test } from 'vitest';
import { botOf } from '../__fixtures__/bots';
import { OrderListStatus, OrderPairType } from '../types/tradeEnums';
import { BotListData } from './BotListData';
import { getOrderListData, updateOrderList } from './orderSections';

interface Bot {
  id: number;
  profit: number;
  isRunning: boolean;
}

interface Question {
  token?: string;
  answer: Subject<BotOrderPage>;
  /** What the service has written, and the list hasn't received yet. */
  page?: BotOrderPage;
}

const PAGE = 3;
const btc = { base: 'BTC', baseDisplay: 'BTC', quote: 'USDT' };

const recordOf = ({ id, profit, isRunning }: Bot) =>
  botOf(
    'grid_v3',
    { grid_profit: profit },
    { kv_order_id: id, create_time: id, status: isRunning ? 'open' : 'canceled' },
  );

/** Random integers below `sides`, the same for the same seed. */
const diceOf = (seed: number) => {
  let state = seed;
  return (sides: number) => {
    state = (Math.imul(state, 1_103_515_245) + 12_345) & 0x7fffffff;
    return (state >> 8) % sides;
  };
};

/** Answers and pushes arrive in random order, while the user scrolls on and reloads. */
const live = (seed: number) => {
  const roll = diceOf(seed);
  const pick = <T>(list: readonly T[]) => list[roll(list.length || 1)];
  const data = new BotListData();
  let bots: Bot[] = [];
  let questions: Question[] = [];
  let pushes: Bot[] = [];
  let isConnected = true;

  const running = () => bots.filter(({ isRunning }) => isRunning).sort((a, b) => b.id - a.id);
  const change = (bot: Bot) => {
    bots = [...bots.filter(({ id }) => id !== bot.id), bot];
    if (isConnected) pushes.push(bot);
  };
  const changeOne = (make: (bot: Bot) => Partial<Bot>) => {
    const bot = pick(running());
    if (bot) change({ ...bot, ...make(bot) });
  };
  const ask = (token?: string) => {
    const answer = new Subject<BotOrderPage>();
    questions.push({ token, answer });
    return answer;
  };
  const write = (question = pick(questions)) => {
    if (!question || question.page) return;
    const rest = running().filter(({ id }) => !question.token || id < Number(question.token));
    const page = rest.slice(0, PAGE);
    const nextPageToken = rest.length > PAGE ? String(page.at(-1)?.id) : null;
    question.page = { orders: page.map(recordOf), nextPageToken };
  };
  const answer = (question = pick(questions)) => {
    write(question);
    questions = questions.filter((other) => other !== question);
    if (question?.page) question.answer.next(question.page);
  };
  const deliver = () => {
    // Only what is told of the same bot keeps its order.
    const { id } = pick(pushes) ?? {};
    const next = pushes.find((bot) => bot.id === id);
    pushes = pushes.filter((bot) => bot !== next);
    if (next) data.push(recordOf(next));
  };
  const disconnect = () => {
    isConnected = false;
    pushes = [];
  };
  const connect = () => {
    if (!isConnected) data.reload();
    isConnected = true;
  };

  const steps = [
    () => change({ id: bots.length + 1, profit: 0, isRunning: true }),
    () => changeOne(({ profit }) => ({ profit: profit + 1 })),
    () => changeOne(() => ({ isRunning: false })),
    ...[deliver, deliver, deliver, connect],
    ...[() => write(), () => answer(), () => answer()],
    ...[() => data.loadNextPage(), () => data.loadNextPage()],
    () => data.show(data.state.value.orders.filter(() => roll(2)).map(({ id }) => id)),
    () => pick([disconnect, () => data.refresh(), () => data.reload(), () => data.open(ask)])?.(),
  ];
  data.open(ask);
  for (let step = 0; step < 100; step += 1) pick(steps)?.();

  connect();
  while (pushes.length > 0) deliver();
  for (let page = 0; page < bots.length; page += 1) {
    data.show(data.state.value.orders.map(({ id }) => id));
    while (questions.length > 0) answer();
    data.loadNextPage();
  }
  return { onServer: running().map(recordOf), listed: data.state.value.orders };
};

test('whatever happens on the way, the list ends as the service has it', () => {
  for (let seed = 0; seed < 150; seed += 1) {
    const { onServer, listed } = live(seed);
    const [{ data }] = getOrderListData(
      OrderListStatus.running,
      OrderPairType.all,
      updateOrderList(listed, btc),
    );
    expect(data, `seed ${seed}`).toEqual(onServer);
  }
});
