/**
 * Translates the page as browsers do: replaces each text by elements, also when it appears later. The
 * wording stays, so that tests find it. Runs inside the page.
 *
 * If the app changes a text that has been replaced, the user goes on seeing the old one. That is
 * reported as an error, which makes the test fail.
 */
export function translatePage(): void {
  const replacedTexts = new MutationObserver(([change]) => {
    const text = change?.target.textContent;
    reportError(new Error(`The translated page doesn't show the new text "${text}"`));
  });
  const translate = (node: Node) => {
    for (const child of [...node.childNodes]) translate(child);
    const parent = node.parentElement;
    // Translators leave vector graphics as they are.
    const isTranslatable =
      node instanceof Text && node.data.trim() && parent instanceof HTMLElement;
    if (!isTranslatable || parent.localName === 'font') return;
    const translation = document.createElement('font');
    translation.append(node.data);
    const frame = document.createElement('font');
    frame.append(translation);
    node.replaceWith(frame);
    replacedTexts.observe(node, { characterData: true });
  };
  const changes = new MutationObserver((records) => {
    for (const { type, target, addedNodes } of records) {
      for (const node of type === 'characterData' ? [target] : addedNodes) translate(node);
    }
  });
  document.addEventListener('DOMContentLoaded', () => {
    translate(document.body);
    changes.observe(document.body, { childList: true, subtree: true, characterData: true });
  });
}
