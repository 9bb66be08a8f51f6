import axios, { type AxiosRequestConfig } from 'axios';
import { defer, map, type Observable } from 'rxjs';

/** Sends a POST request to another company's server, without the app's own parameters and token. */
const post = <Answer>(
  url: string,
  data: object,
  config: AxiosRequestConfig = {},
): Observable<Answer> =>
  defer(() => {
    // For a form, the HTTP client sets the header itself, since it contains the form's boundary.
    const type = data instanceof FormData ? undefined : { 'Content-Type': 'application/json' };
    return axios.post<Answer>(url, data, { ...config, headers: { ...type, ...config.headers } });
  }).pipe(map((answer) => answer.data));

export const Api = { post };
