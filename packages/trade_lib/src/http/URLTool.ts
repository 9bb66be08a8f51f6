const SORT_ASC = 'sort_asc';
const SORT_DESC = 'sort_desc';

/** Returns a function that compares two texts character by character, for sorting. */
function sort(descending = false): (a: string, b: string) => number {
  const smallerFirst = descending ? 1 : -1;
  return (a, b) => {
    if (a === b) return 0;
    return a < b ? smallerFirst : -smallerFirst;
  };
}

/** Creates the query text that exchanges sign. Its values aren't URL-encoded. */
function queryText(
  params: object | null | undefined,
  order?: typeof SORT_ASC | typeof SORT_DESC,
): string {
  const members = Object.entries(params ?? {});
  if (order) {
    const compare = sort(order === SORT_DESC);
    members.sort(([a], [b]) => compare(a, b));
  }
  return members.map(([key, value]) => `${key}=${value}`).join('&');
}

function concat(url: string, query: string): string {
  return query ? `${url}?${query}` : url;
}

export const URLTool = { SORT_ASC, SORT_DESC, sort, toString: queryText, concat } as const;
