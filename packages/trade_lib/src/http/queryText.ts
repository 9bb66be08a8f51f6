import { getTradeDependencyInstance } from '../registry/DataRetriver';
import type { CommonParam } from '../registry/TradeDependency';

const commonKeys = [
  'device_id',
  'app_ver',
  'os',
  'os_api',
  'tz_name',
  'tz_offset',
  'sys_lang',
  'sys_region',
  'app_lang',
  'brand',
  'model',
] as const satisfies readonly (keyof CommonParam)[];

/**
 * Encodes apostrophes, too, as in the model name "7'' Tab". Otherwise some platforms would do so
 * when they send the URL, and its signature would no longer match.
 */
const encode = (text: string) => encodeURIComponent(text).replaceAll("'", '%27');

const pair = (key: string, value: unknown) => `${encode(key)}=${encode(String(value))}`;

/** Converts a record into the query of a URL. Leaves out values that are empty, 0 or false. */
function parseObjectToURLParams(record: object | null | undefined): string {
  if (!record || Array.isArray(record)) return '';
  return Object.entries(record)
    .filter(([, value]) => value)
    .map(([key, value]) => pair(key, value))
    .join('&');
}

/**
 * Adds parameters to a URL without a query. For requests whose sender adds those of the device, such
 * as signed ones.
 */
export function addQuery(url: string, params?: object | null): string {
  const query = parseObjectToURLParams(params);
  return query ? `${url}?${query}` : url;
}

/**
 * Adds the parameters and those of the device to a URL without a query. The device's parameters
 * override the caller's.
 */
export function _buildUrlWithParam(url: string, params?: object | null): string {
  const { commonParam } = getTradeDependencyInstance().getRunTimeHost();
  return addQuery(url, { ...params, ...commonParam });
}

/** Adds all parameters of the device, even empty ones: signatures cover the whole query. */
export function buildUrlWithCommonParams(url: string, commonParam?: CommonParam | null): string {
  if (!commonParam) return url;
  const query = commonKeys.map((key) => pair(key, commonParam[key] ?? '')).join('&');
  return `${url}${url.includes('?') ? '&' : '?'}${query}`;
}
