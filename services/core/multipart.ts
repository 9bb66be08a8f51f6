import { refusalCode, refuse } from './reply';
import type { SentRequest } from './request';

interface Part {
  readonly name: string | undefined;
  readonly fileName: string | undefined;
  readonly contentType: string | undefined;
  readonly content: Buffer;
}

/** The parts of a "multipart/form-data" body, in the order in which they were sent. */
function readParts(body: Buffer, contentType = ''): Part[] {
  const boundary = /^multipart\/form-data;.*boundary="?([^";]+)/.exec(contentType)?.[1];
  if (!boundary) return [];
  // Read the body as Latin-1, which maps each byte to one character: so binary content survives as
  // text.
  const [, ...sections] = `\r\n${body.toString('latin1')}`.split(`\r\n--${boundary}`);
  return sections.slice(0, -1).map((section) => {
    const end = section.indexOf('\r\n\r\n');
    const header = section.slice(0, end);
    return {
      name: /[; ]name="([^"]*)"/i.exec(header)?.[1],
      fileName: /filename="([^"]*)"/i.exec(header)?.[1],
      contentType: /^content-type: *(\S+)/im.exec(header)?.[1],
      content: Buffer.from(section.slice(end + 4), 'latin1'),
    };
  });
}

/** A file that the server expects. The client must send these form fields with it. */
interface ExpectedUpload {
  readonly fields: Readonly<Record<string, string>>;
}

/**
 * Reads an uploaded file. The server recognises the sender only by the form: the expected fields
 * must come first, in their order, and the first of them is the file's key.
 */
export function readUpload<Upload extends ExpectedUpload>(
  { headers, rawBody }: Pick<SentRequest, 'headers' | 'rawBody'>,
  expectedUploads: ReadonlyMap<string, Upload>,
): { upload: Upload; file: Part } {
  const parts = readParts(rawBody, headers['content-type']);
  const file = parts.pop();
  const upload = expectedUploads.get(parts[0]?.content.toString() ?? '');
  const fields = parts.map(({ name, content }) => [name, content.toString()]);
  if (!upload || JSON.stringify(fields) !== JSON.stringify(Object.entries(upload.fields))) {
    refuse(refusalCode.malformed, 'the given fields must come first, in their order');
  }
  if (file?.name !== 'file') refuse(refusalCode.malformed, 'the last part must be the file');
  return { upload, file };
}
