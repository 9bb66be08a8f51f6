import axios, { type AxiosRequestConfig } from 'axios';
import { defer, map, type Observable } from 'rxjs';

/** Sends something to a foreign server, which gets neither our parameters nor a token. */
const post = <Answer>(
  url: string,
  data: object,
  config: AxiosRequestConfig = {},
): Observable<Answer> =>
  defer(() => {
    // Only the client knows the boundary between the parts of a form.
    const type = data instanceof FormData ? undefined : { 'Content-Type': 'application/json' };
    return axios.post<Answer>(url, data, { ...config, headers: { ...type, ...config.headers } });
  }).pipe(map((answer) => answer.data));

export const Api = { post };
