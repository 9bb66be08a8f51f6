import { useState } from 'react';

/** The bot service proposes the grid, or the user sets it by hand. */
export type GridPanel = 'ai' | 'manual';

/** Which panel of a form is shown. A bot to copy shows the one where its parameters stand. */
export const useGridPanel = (copied: object | undefined) => {
  const [panel, show] = useState<GridPanel>('ai');
  const [lastCopied, setLastCopied] = useState<object>();
  if (copied !== lastCopied) {
    setLastCopied(copied);
    if (copied) show('manual');
  }
  return [panel, show] as const;
};
