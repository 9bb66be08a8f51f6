import { readPicture } from './picture';

/**
 * Draws the picture again to get a file: the page's content security policy allows pictures from
 * "data:" and "blob:" addresses, but not `fetch`.
 */
async function makeFile(uri: string): Promise<File> {
  const picture = await readPicture(uri);
  const canvas = document.createElement('canvas');
  canvas.width = picture.naturalWidth;
  canvas.height = picture.naturalHeight;
  canvas.getContext('2d')?.drawImage(picture, 0, 0);
  const bytes = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'));
  if (!bytes) throw new Error('The picture can not be read');
  return new File([bytes], 'kestrelvane.png', { type: 'image/png' });
}

function download(file: File) {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  // Releases the address later, because the browser only reads the file after this function has
  // returned.
  setTimeout(() => URL.revokeObjectURL(link.href), 10_000);
}

/** Downloads the picture, because browsers have no photo library. */
export const savePhoto = async (uri: string) => download(await makeFile(uri));

/**
 * Opens the system's share sheet with a picture, or downloads the picture if there is no share
 * sheet.
 */
async function openShareSheet(uri: string, text: string): Promise<'share' | 'download'> {
  const file = await makeFile(uri);
  const content = { files: [file], text: text || undefined };
  if (navigator.canShare?.(content)) {
    await navigator.share(content);
    return 'share';
  }
  download(file);
  return 'download';
}

/**
 * Shares a picture, and returns the same result as a phone's share sheet: false if the user
 * cancels.
 */
export async function shareWithImage(uri: string, text: string) {
  try {
    return { result: true, type: await openShareSheet(uri, text) };
  } catch (failure) {
    if (failure instanceof DOMException && failure.name === 'AbortError') {
      return { result: false, type: '' };
    }
    throw failure;
  }
}
