/*
 * Checks that the local test services detect a second request that changes data although its
 * caller marked it with `mayBeSentTwice`. The services are started once before the test and
 * stopped after it.
 */
import { firstValueFrom } from 'rxjs';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { failureOf } from '../__fixtures__/failureOf';
import { startLocalServices } from '../__fixtures__/localServices';
import { postAsUser } from './userRequests';

let services: Awaited<ReturnType<typeof startLocalServices>>;
beforeAll(async () => {
  services = await startLocalServices();
  await services.startAppOf('demo@kestrelvane.example');
});
afterAll(() => services.stop());

// All tests with these services rely on it, those in a browser, too.
it('the local services notice a changing request that is marked as harmless by mistake', async () => {
  const report = { description: 'x', kv_order_id: '1', contact_type: 'x', contact: 'x' };
  const sendReport = (options: Parameters<typeof postAsUser>[2]) =>
    postAsUser(`${services.hosts.TRADE_HOST}/feedback/`, { ...report, resources: [] }, options);
  // The first report is sent without the mark and must succeed; the same report with the mark must
  // then fail.
  await firstValueFrom(sendReport({}));
  expect(await failureOf(sendReport({ mayBeSentTwice: true }))).toMatchObject({
    message: expect.stringMatching(/feedback\/, but a second one changes reports/),
  });
});
