interface Part {
  readonly name: string | undefined;
  readonly fileName: string | undefined;
  readonly contentType: string | undefined;
  readonly content: Buffer;
}

/** The parts of a "multipart/form-data" body, in the order in which they were sent. */
export function readParts(body: Buffer, contentType = ''): Part[] {
  const boundary = /^multipart\/form-data;.*boundary="?([^";]+)/.exec(contentType)?.[1];
  if (!boundary) return [];
  // In this encoding each byte is one letter, so pictures survive being a text.
  const [, ...sections] = `\r\n${body.toString('latin1')}`.split(`\r\n--${boundary}`);
  return sections.slice(0, -1).map((section) => {
    const end = section.indexOf('\r\n\r\n');
    const head = section.slice(0, end);
    return {
      name: /[; ]name="([^"]*)"/i.exec(head)?.[1],
      fileName: /filename="([^"]*)"/i.exec(head)?.[1],
      contentType: /^content-type: *(\S+)/im.exec(head)?.[1],
      content: Buffer.from(section.slice(end + 4), 'latin1'),
    };
  });
}
