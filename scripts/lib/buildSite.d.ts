/** Builds the site. When the promise resolves, the folder contains `site`, `headers.txt` and `nginx`. */
export function buildSite(
  folder: string,
  operatorSettings?: { hostConfig?: object; [name: string]: unknown },
): Promise<void>;
