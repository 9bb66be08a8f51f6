import { refusalCode, refuse } from './reply';

/** `tz_name`, `tz_offset` and `app_lang` are common parameters too, but may be missing or empty. */
const required = [
  'device_id',
  'app_ver',
  'os',
  'os_api',
  'sys_lang',
  'sys_region',
  'brand',
  'model',
] as const;

/** Every call must name device and locale. Some callers send them twice, which is harmless. */
export function checkCommonParameters(query: URLSearchParams): void {
  const missing = required.filter((name) => !query.get(name));
  if (missing.length > 0) {
    refuse(refusalCode.malformed, `missing common parameters: ${missing.join(', ')}`);
  }
  const system = query.get('os');
  if (system !== 'android' && system !== 'ios') {
    refuse(refusalCode.malformed, `os must be android or ios, not ${system}`);
  }
}
