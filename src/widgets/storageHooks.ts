import { isNumber, isRecordWith } from '@kestrelvane/trade_lib';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import type { Subscription } from 'rxjs';
import { LocalStorage } from '../device/LocalStorage';
import { parseJson, toStoredText } from '../device/storedValue';
import { usePageActive } from '../navigation/usePageActive';

/**
 * Returns the text stored under a key: undefined until the first read, null when nothing is stored.
 * The text is read again whenever the page becomes active, because other pages may have changed it.
 */
function useStoredText(key: string) {
  const active = usePageActive();
  const [stored, setStored] = useState<{ key: string; text: string | null }>();
  const subscription = useRef<Subscription>(undefined);

  useEffect(() => {
    if (!active) return;
    subscription.current = LocalStorage.get(key).subscribe((text) => setStored({ key, text }));
    return () => subscription.current?.unsubscribe();
  }, [active, key]);

  const setText = useCallback(
    (text: string | null) => {
      // Ends a read that began before this write, because it would restore the old value.
      subscription.current?.unsubscribe();
      setStored({ key, text });
      if (text === null) LocalStorage.removeItem(key);
      else LocalStorage.set(key, text);
    },
    [key],
  );

  return [stored?.key === key ? stored.text : undefined, setText] as const;
}

/**
 * Returns a stored flag, and `initialValue` until the flag has been read. With `absentIsTrue`, the
 * flag is true unless "false" is stored.
 */
export function useBooleanValue(key: string, initialValue = false, absentIsTrue = false) {
  const [text, setText] = useStoredText(key);
  const value = absentIsTrue ? text !== 'false' : text === 'true';
  const setValue = useCallback((flag: boolean) => setText(String(flag)), [setText]);
  return [text === undefined ? initialValue : value, setValue] as const;
}

export function useStringValue(key: string, initialValue = '') {
  const [text, setText] = useStoredText(key);
  const setValue: (text: string) => void = setText;
  return [text || initialValue, setValue] as const;
}

/**
 * Returns a stored record. `isValue` checks its fields, since an older version of the app may have
 * stored others.
 */
export function useObjectValue<T>(
  key: string,
  initialValue: T,
  isValue: (stored: unknown) => stored is T,
) {
  const [text, setText] = useStoredText(key);
  const stored = useMemo(() => (text ? parseJson(text) : undefined), [text]);
  const setValue = useCallback((value: T) => setText(toStoredText(value)), [setText]);
  return [stored && isValue(stored) ? stored : initialValue, setValue] as const;
}

interface NumberRecord {
  data?: number;
}

const isNumberRecord = isRecordWith<NumberRecord>({ data: isNumber });

const NOTHING_STORED: NumberRecord = {};

export function useNumberValue(key: string, initialValue = 0) {
  const [stored, setStored] = useObjectValue(key, NOTHING_STORED, isNumberRecord);
  const setValue = useCallback((data: number) => setStored({ data }), [setStored]);
  return [stored.data ?? initialValue, setValue] as const;
}
