const options = { capture: true };

/**
 * Ignores Ctrl+Z in a field whose text the app has changed since the user began to type. Chromium
 * would restore the digits in wrong places: 1.235 became 1.1235. Also ignores it in fields on hidden
 * pages, where the user wouldn't see what changes.
 */
export function ignoreWrongUndo(): void {
  /** The fields with the texts that the user's last inputs have left in them. */
  const inputs = new WeakMap<EventTarget, string>();
  const changedFields = new WeakSet<EventTarget>();

  window.addEventListener(
    'input',
    ({ target }) => {
      if (target instanceof HTMLInputElement) inputs.set(target, target.value);
    },
    options,
  );
  window.addEventListener(
    'beforeinput',
    (event) => {
      const { target, inputType } = event;
      if (!(target instanceof HTMLInputElement) || !inputs.has(target)) return;
      if (target.value !== inputs.get(target)) changedFields.add(target);
      // The input types are "historyUndo" and "historyRedo".
      const isWrong = changedFields.has(target) || target.closest('[aria-hidden="true"]') !== null;
      if (inputType.startsWith('history') && isWrong) event.preventDefault();
    },
    options,
  );
}
