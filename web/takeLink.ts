/**
 * Reads an app link from the page's address, `/?link=https%3A%2F%2F…`, and removes it there, so
 * that a reload doesn't open it again.
 */
export function takeLink(): string | null {
  const address = new URL(location.href);
  const link = address.searchParams.get('link');
  if (link) {
    address.searchParams.delete('link');
    history.replaceState(history.state, '', address);
  }
  return link;
}
