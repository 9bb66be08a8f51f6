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
  while (high - low > 1) {
    const middle = Math.floor((low + high) / 2);
    const item = items[middle];
    if (!item || item[key] === value) return item;
    if (item[key] > value) high = middle - 1;
    else low = middle + 1;
  }
  const first = items[low];
  const last = items[high];
  if (!first || !last) return undefined;
  return last[key] - value <= value - first[key] ? last : first;
}
