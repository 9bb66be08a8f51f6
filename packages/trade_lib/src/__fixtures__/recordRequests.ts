import axios, { type AxiosAdapter } from 'axios';
import { onTestFinished } from 'vitest';

interface RecordedRequest {
  method: string;
  /**
   * The path and query of the request. The address of the service and the parameters that describe
   * the device are left out, but a parameter that is sent twice appears once.
   */
  path: string;
  headers: Record<string, unknown>;
  body: unknown;
}

const deviceParameters =
  /[?&](device_id|app_ver|os|os_api|tz_\w+|sys_\w+|app_lang|brand|model)=[^&]*/g;

function withoutDevice(url: string): string {
  const removed = new Set<string>();
  const rest = url.replace(deviceParameters, (parameter, name: string) => {
    if (removed.has(name)) return parameter;
    removed.add(name);
    return '';
  });
  return rest.replace(/^([^?&]*)&/, '$1?');
}

/** Answers every request of the library in place of a server, until the test is over. */
export function recordRequests(answer: (request: RecordedRequest) => unknown): RecordedRequest[] {
  const requests: RecordedRequest[] = [];
  const adapter: AxiosAdapter = async (config) => {
    const url = axios.getUri(config).replace(/^\w+:\/\/[^/]+/, '');
    const request: RecordedRequest = {
      method: config.method?.toUpperCase() ?? '',
      path: withoutDevice(url),
      headers: { ...config.headers },
      body: config.data && JSON.parse(config.data),
    };
    // Don't record requests for the services' time: the library sends them at any time, not only
    // for the tested call.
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
