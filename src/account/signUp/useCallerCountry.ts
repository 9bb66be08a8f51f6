import { ObservableUtils } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { map } from 'rxjs';
import { getHostConfig } from '../../device/HostConfigManager';

/** Code of the country that the phone's network address lies in; empty while it isn't known. */
export function useCallerCountry(): string {
  const [country, setCountry] = useState('');
  useEffect(() => {
    const subscription = ObservableUtils.get<{ country_code: string }>(
      `${getHostConfig().accountServiceHost}/iploc`,
    )
      .pipe(map(({ country_code }) => country_code))
      // Whoever can't be placed may sign up.
      .subscribe({ next: setCountry, error: () => {} });
    return () => subscription.unsubscribe();
  }, []);
  return country;
}
