import type { IncomingHttpHeaders } from 'node:http';
import type { ServicesState } from '../state';
import { type Access, authorize, type Grants } from './access';
import { checkCommonParameters } from './commonParameters';
import { type HttpHost, pathOf } from './hosts';
import { type Reply, refusalCode, refuse } from './reply';
import { readJson, type SentRequest } from './request';
import type { ReadBody } from './shapes';

type ParameterNames<Path extends string> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? Name | ParameterNames<Rest>
  : Path extends `${string}:${infer Name}`
    ? Name
    : never;

/**
 * What the handler of a route receives. `user` and `key` are added, depending on the route's
 * access.
 */
export interface Call<Path extends string = string> {
  readonly headers: IncomingHttpHeaders;
  readonly query: URLSearchParams;
  readonly rawBody: Buffer;
  /** Returns a parameter in the request's path, such as `id` for the route `/orders/:id/`. */
  parameter(name: ParameterNames<Path>): string;
  readonly body: ReadBody;
}

interface Rules<A extends Access> {
  readonly access: A;
  /** Whether requests must name their device and locale. False for the few calls that don't. */
  readonly commonParameters?: boolean;
}

type Handler<Path extends string, A extends Access> = (
  call: Call<Path> & Grants[A],
) => Reply | Promise<Reply>;

interface Route {
  readonly method: string;
  readonly pattern: RegExp;
  readonly parameters: number;
  run(request: SentRequest, url: URL): Reply | Promise<Reply>;
}

/** Converts a route such as `/orders/:type/:id/` into a pattern with one group for each name. */
const patternOf = (path: string): RegExp =>
  new RegExp(`^${path.replace(/[.+]/g, '\\$&').replace(/:(\w+)/g, '(?<$1>[^/]+)')}$`);

export type Router = ReturnType<typeof createRouter>;

export function createRouter(state: ServicesState) {
  const routes: Route[] = [];

  const register =
    (method: string) =>
    <Path extends string, A extends Access>(
      host: HttpHost,
      path: Path,
      rules: Rules<A>,
      handler: Handler<Path, A>,
    ): void => {
      const pattern = patternOf(pathOf(host) + path);
      routes.push({
        method,
        pattern,
        parameters: path.split(':').length,
        run(request, url) {
          if (rules.commonParameters !== false) checkCommonParameters(url.searchParams);
          const groups = pattern.exec(url.pathname)?.groups ?? {};
          const call: Call<Path> = {
            headers: request.headers,
            query: url.searchParams,
            rawBody: request.rawBody,
            parameter: (name) => decodeURIComponent(groups[name] ?? ''),
            body: (reader) => reader(readJson(request), 'body'),
          };
          return handler({ ...call, ...authorize(rules.access, request, state) });
        },
      });
    };

  return {
    get: register('GET'),
    post: register('POST'),
    delete: register('DELETE'),

    /**
     * Runs the handler of the matching route. If several match, the one with the fewest parameters
     * wins: "/orders/v2/" before "/orders/:type/".
     */
    async run(request: SentRequest): Promise<Reply> {
      const url = new URL(request.target, 'http://services');
      const [route] = routes
        .filter(({ method, pattern }) => method === request.method && pattern.test(url.pathname))
        .sort((one, other) => one.parameters - other.parameters);
      if (!route) refuse(refusalCode.unknownPath, 'no service has this path');
      return route.run(request, url);
    },
  };
}
