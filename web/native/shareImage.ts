import { readPicture } from './picture';

/**
 * The content policy lets pictures load from data: and blob: addresses, but not `fetch`. So the
 * file is drawn anew.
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
  // The browser reads the file after this turn.
  setTimeout(() => URL.revokeObjectURL(link.href), 10_000);
}

/** Browsers have no photo library of their own. */
export const savePhoto = async (uri: string) => download(await makeFile(uri));

/** Hands a captured picture to the system's share sheet, or saves it where there is none. */
async function shareImage(uri: string, text: string): Promise<'share' | 'download'> {
  const file = await makeFile(uri);
  const content = { files: [file], text: text || undefined };
  if (navigator.canShare?.(content)) {
    await navigator.share(content);
    return 'share';
  }
  download(file);
  return 'download';
}

/** As the phone's share sheet answers: a user who turns back has shared nothing. */
export async function shareWithImage(uri: string, text: string) {
  try {
    return { result: true, type: await shareImage(uri, text) };
  } catch (failure) {
    if (failure instanceof DOMException && failure.name === 'AbortError') {
      return { result: false, type: '' };
    }
    throw failure;
  }
}
