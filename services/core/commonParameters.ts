import { refusalCode, refuse } from './reply';

/**
 * Parameters that every call must have. `tz_name`, `tz_offset` and `app_lang` are sent too, but may
 * be missing or empty.
 */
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

/**
 * Refuses a call that doesn't name its device and locale. Some callers send these parameters twice,
 * which is harmless.
 */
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
