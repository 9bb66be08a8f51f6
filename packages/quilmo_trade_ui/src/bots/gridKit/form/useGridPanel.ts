import { useState } from 'react';

/**
 * The two parts of a grid form: "ai" has the parameters that the bot service proposes, and in
 * "manual" users set them themselves.
 */
export type GridPanel = 'ai' | 'manual';

/**
 * Holds which part of the form is visible. When the user copies a bot, this changes to "manual",
 * which shows the bot's parameters.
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
