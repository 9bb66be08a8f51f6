/**
 * Searches a list that is sorted by `key`, ascending. Returns the item with exactly this value or,
 * if there is none, the item before or after the value, which need not be the nearer of the two.
 */
export function findTargetItem<Key extends string, Item extends Readonly<Record<Key, number>>>(
  items: readonly Item[] | undefined,
  value: number,
  key: Key,
): Item | undefined {
  if (!items) return undefined;
  let low = 0;
  let high = items.length - 1;
  while (low < high) {
    const isLastStep = high === low + 1;
    const middle = isLastStep ? low : Math.floor(low + (high - low) / 2);
    const item = items[middle];
    const next = items[high];
    if (!item || !next || item[key] === value) return item;
    if (isLastStep) return value - item[key] < Math.abs(next[key] - value) ? item : next;
    if (item[key] > value) high = middle - 1;
    else low = middle + 1;
  }
  return items[low];
}
