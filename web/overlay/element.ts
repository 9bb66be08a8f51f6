/** Makes an element of the native layer, which draws above the app and without its toolkit. */
export function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  className: string,
  ...content: (Node | string)[]
): HTMLElementTagNameMap[Tag] {
  const made = document.createElement(tag);
  made.className = `phone-${className}`;
  made.append(...content);
  return made;
}
