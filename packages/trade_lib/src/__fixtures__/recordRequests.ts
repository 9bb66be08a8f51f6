import axios, { type AxiosAdapter } from 'axios';
import { onTestFinished } from 'vitest';

interface RecordedRequest {
  method: string;
  /**
   * The path and query of the request, without the services' address and the device's own
   * parameters.
   */
  path: string;
  headers: Record<string, unknown>;
  body: unknown;
}

const deviceParameters =
  /[?&](device_id|app_ver|os|os_api|tz_\w+|sys_\w+|app_lang|brand|model)=[^&]*/g;

/** Answers every request of the library in place of a server, until the test is over. */
export function recordRequests(answer: (request: RecordedRequest) => unknown): RecordedRequest[] {
  const requests: RecordedRequest[] = [];
  const adapter: AxiosAdapter = async (config) => {
    const url = axios.getUri(config).replace(/^\w+:\/\/[^/]+/, '');
    const request: RecordedRequest = {
      method: config.method?.toUpperCase() ?? '',
      path: url.replace(deviceParameters, '').replace(/^([^?&]*)&/, '$1?'),
      headers: { ...config.headers },
      body: config.data && JSON.parse(config.data),
    };
    // Requests that measure the services' clock aren't recorded: the signer may send them at any
    // time.
    const isClock = request.path === '/timestamp/';
    if (!isClock) requests.push(request);
    const data = isClock ? { code: 0, data: { timestamp: Date.now() } } : await answer(request);
    return { data, status: 200, statusText: '', headers: {}, config };
  };
  const former = axios.defaults.adapter;
  axios.defaults.adapter = adapter;
  onTestFinished(() => {
    axios.defaults.adapter = former;
  });
  return requests;
}
