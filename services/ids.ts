/** Returns the next id of a bot, order or transfer. Later ids are higher numbers. */
export function nextId(state: { lastId: number }): string {
  state.lastId += 1;
  return String(state.lastId);
}
