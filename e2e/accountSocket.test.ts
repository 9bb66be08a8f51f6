import { expect, it, vi } from 'vitest';
import { useKestrelvane } from './kestrelvane';

const kestrelvane = useKestrelvane();
const DEMO = 'demo@kestrelvane.example';

it("keeps the signed-in user's socket open for as long as the app is in front", async () => {
  const { page, device, restart } = await kestrelvane.open({ account: DEMO });
  const tokens: string[] = [];
  const frames: string[] = [];
  let open = 0;
  page.on('websocket', (socket) => {
    const token = /\/user\?tk=(\w+)$/.exec(socket.url())?.[1];
    if (!token) return;
    tokens.push(token);
    open += 1;
    socket.on('close', () => {
      open -= 1;
    });
    socket.on('framereceived', ({ payload }) => frames.push(String(payload)));
  });
  const untilOpen = (count: number, ever: number) =>
    vi.waitFor(() => expect([open, tokens.length]).toEqual([count, ever]), 10_000);

  await restart();
  await untilOpen(1, 1);
  await device((phone) => phone.toBackground());
  await untilOpen(0, 1);
  await device((phone) => phone.toForeground());
  await untilOpen(1, 2);
  await kestrelvane.local('POST', 'sockets/cut', { path: '/user' });
  await untilOpen(1, 3);
  await vi.waitFor(async () => {
    await kestrelvane.local('POST', 'push', { account: DEMO, channel: 'kv_order', data: {} });
    expect(frames).not.toEqual([]);
  });

  const readable = await page.evaluate(() => JSON.stringify([localStorage, sessionStorage]));
  expect(readable).toContain('account_info_new');
  for (const token of tokens) expect(readable).not.toContain(token);
});
