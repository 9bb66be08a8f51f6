import { isText, memberOf, ObservableUtils } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { filter, map } from 'rxjs';
import { getHostConfig } from '../../device/HostConfigManager';

/** Country code of the phone's IP address; empty until it is known. */
export function useCallerCountry(): string {
  const [country, setCountry] = useState('');
  useEffect(() => {
    const subscription = ObservableUtils.get<unknown>(`${getHostConfig().accountServiceHost}/iploc`)
      .pipe(
        map((response) => memberOf(response, 'country_code')),
        filter(isText),
      )
      // Ignores errors: users whose country is unknown may sign up.
      .subscribe({ next: setCountry, error: () => {} });
    return () => subscription.unsubscribe();
  }, []);
  return country;
}
