import { defer, type Observable, of } from 'rxjs';
import type { AdapterState } from '../context/AdapterContext';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { firstText } from '../registry/firstText';

/** The key's id in the vault; empty when the key isn't in the vault. */
export function cloudKeyIdOf({ apiKey }: AdapterState): Observable<string> {
  if (apiKey.source === 'web') return of(apiKey.cloudKeyId);
  return defer(() => firstText(getTradeDependencyInstance().getApiKeyCloudId(apiKey.key)));
}
