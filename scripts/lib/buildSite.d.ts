/** Answers when `site` and `headers.txt` stand in the folder. */
export function buildSite(
  root: string,
  folder: string,
  given?: { hostConfig?: object; [name: string]: unknown },
): Promise<void>;
