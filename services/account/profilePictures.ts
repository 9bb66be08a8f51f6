/*
 * Takes a profile picture through three requests and serves it by its file name. The first
 * reserves a name and form fields, the second uploads the bytes, and the third makes the picture
 * the user's own. They must come in this order, because each looks for what the one before left in
 * `state.profilePictures`.
 */
import { randomBytes } from 'node:crypto';
import { pathOf } from '../core/hosts';
import { readUpload } from '../core/multipart';
import { answer, file, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, oneOf, record } from '../core/shapes';
import { drawPicture } from '../pictures/drawPicture';
import { drawnPicture } from '../pictures/icons';

/**
 * The maximum size of an uploaded picture. Clients shrink pictures to 50 kB, but may give up a
 * little above that.
 */
const MAX_BYTES = 200_000;

/**
 * Checks the three bytes with which a JPEG file starts, not the whole picture. A shorter buffer
 * compares as unequal and is refused.
 */
const isSmallJpeg = (bytes: Buffer): boolean =>
  bytes.subarray(0, 3).equals(Buffer.of(0xff, 0xd8, 0xff)) && bytes.length <= MAX_BYTES;

const SIZE = 96;
const BLUE = [47, 111, 181] as const;
const PALE = [220, 229, 242] as const;
/**
 * Distance of a point to the edge of a disc in the middle of the width: negative inside, 0 on the
 * edge. For `disc(37, 16)`, the point (48, 37) gives -16 and (48, 53) gives 0.
 */
const disc = (middleY: number, radius: number) => (x: number, y: number) =>
  Math.hypot(x - SIZE / 2, y - middleY) - radius;

/** The profile picture of users who haven't uploaded one. */
const defaultPicture = drawPicture(SIZE, [
  { colour: BLUE, distance: () => -1 },
  { colour: PALE, distance: disc(37, 16) },
  { colour: PALE, distance: disc(94, 32) },
]);

/**
 * Uploads and serves profile pictures. An upload isn't signed: only its form fields tell whose
 * picture it is.
 */
export function profilePictures({ router, state }: Services): void {
  const open = { access: 'open', commonParameters: false } as const;

  router.post('accountServiceHost', '/user/head_url', { access: 'account' }, (call) => {
    call.body(record({ content_type: oneOf('image/jpeg') }));
    // The random part gives each request a new name, so a new picture doesn't overwrite the one in
    // use.
    const filename = `${call.user.id}-${randomBytes(8).toString('hex')}.jpg`;
    const fields = { key: filename, policy: randomBytes(24).toString('hex') };
    state.profilePictures.set(filename, { userId: call.user.id, fields, bytes: undefined });
    const url = `http://${call.headers.host}${pathOf('avatarHost')}/upload`;
    return answer({ filename, post: { url, fields } });
  });

  router.post('avatarHost', '/upload', open, (sent) => {
    const { upload, file } = readUpload(sent, state.profilePictures);
    if (file.fileName !== upload.fields.key) {
      refuse(refusalCode.malformed, `the file must be called ${upload.fields.key}`);
    }
    if (file.contentType !== 'image/jpeg' || !isSmallJpeg(file.content)) {
      refuse(refusalCode.malformed, 'the file must be a JPEG picture of at most 200 kB');
    }
    upload.bytes = file.content;
    return { status: 204, headers: {}, body: '' };
  });

  router.post('accountServiceHost', '/user/update_head', { access: 'bearer' }, ({ user, body }) => {
    const { filename } = body(record({ filename: filledText }));
    const uploaded = state.profilePictures.get(filename);
    // An unknown name, another user's picture and a reserved name without bytes get the same
    // refusal.
    if (uploaded?.userId !== user.id || !uploaded.bytes) {
      refuse(refusalCode.malformed, `no picture ${filename} was uploaded`);
    }
    user.headPath = filename;
    return answer();
  });

  router.get('avatarHost', '/:file', open, (call) => {
    const name = call.parameter('file');
    const bytes = state.profilePictures.get(name)?.bytes;
    // A reserved name without bytes isn't served as a JPEG and falls through to the pictures that
    // the service draws.
    if (bytes) return file('image/jpeg', bytes);
    return name === 'default.png' ? file('image/png', defaultPicture) : drawnPicture(name);
  });
}
