/** Returns the app link in the page's address, `/?link=https%3A%2F%2F…`. */
export const readLink = (): string | null => new URL(location.href).searchParams.get('link');

/** Removes the app link from the page's address, so that a reload doesn't open it again. */
export function removeLink(): void {
  const address = new URL(location.href);
  address.searchParams.delete('link');
  history.replaceState(history.state, '', address);
}
