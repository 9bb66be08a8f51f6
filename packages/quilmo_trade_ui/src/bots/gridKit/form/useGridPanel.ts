import { useState } from 'react';

/** The panel with the bot service's proposal, or the one where the user sets all parameters. */
export type GridPanel = 'ai' | 'manual';

/**
 * The visible panel of a form. When the user copies a bot, the manual panel opens and shows the
 * bot's parameters.
 */
export const useGridPanel = (copied: object | undefined) => {
  const [panel, showPanel] = useState<GridPanel>('ai');
  const [lastCopied, setLastCopied] = useState<object>();
  if (copied !== lastCopied) {
    setLastCopied(copied);
    if (copied) showPanel('manual');
  }
  return [panel, showPanel] as const;
};
