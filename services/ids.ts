/** Numbers bots, orders and transfers: the later one has the higher number. */
export function nextId(state: { lastId: number }): string {
  state.lastId += 1;
  return String(state.lastId);
}
