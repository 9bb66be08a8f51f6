/*
 * Compares a component's properties with those of its previous render. The effect has no
 * dependency list, so it runs after each committed render; the first run only stores the
 * properties.
 */
import { useEffect, useRef } from 'react';

type Properties = Readonly<Record<string, unknown>>;

const changesBetween = (from: Properties, to: Properties) => {
  const changes: Record<string, { from: unknown; to: unknown }> = {};
  // Merges both objects to include added and removed properties.
  for (const key of Object.keys({ ...from, ...to })) {
    // Compares by identity, so a new array with equal contents counts as changed.
    if (from[key] !== to[key]) {
      changes[key] = { from: from[key], to: to[key] };
    }
  }
  return changes;
};

/** For debugging: logs which changed properties made a component re-render. */
export const useWhyDidYouUpdate = (name: string, properties: Properties): void => {
  const previous = useRef<Properties>(undefined);

  useEffect(() => {
    if (previous.current) {
      const changes = changesBetween(previous.current, properties);
      if (Object.keys(changes).length > 0) {
        console.debug('[why-did-you-update]', name, changes);
      }
    }
    previous.current = properties;
  });
};
