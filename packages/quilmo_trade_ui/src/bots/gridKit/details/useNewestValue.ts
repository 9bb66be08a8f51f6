import { useState } from 'react';

/**
 * A value of the bot's record that the user can change. A new value, once the service has accepted
 * it, replaces the recorded one until the record contains another value: records that were requested
 * before the change still arrive after it.
 */
export function useNewestValue<Value>(recorded: Value) {
  const [newest, setNewest] = useState({ recorded, value: recorded });
  const isCurrent = Object.is(newest.recorded, recorded);
  if (!isCurrent) setNewest({ recorded, value: recorded });
  const accept = (value: Value) => setNewest((last) => ({ ...last, value }));
  return [isCurrent ? newest.value : recorded, accept] as const;
}
