/*
 * Takes a report in three steps that share `state.screenshots`. A user first announces a
 * screenshot and gets a key and form fields, then uploads the file with them, and finally sends
 * the report that lists the keys. Each step checks what the one before has stored.
 */
import { randomBytes } from 'node:crypto';
import { positiveAmount } from './core/amounts';
import { pathOf } from './core/hosts';
import { readUpload } from './core/multipart';
import { answer, refusalCode, refuse } from './core/reply';
import type { Services } from './core/services';
import { filledText, list, record } from './core/shapes';

const MAX_BYTES = 2 * 1024 * 1024;

/** Clients then tell the user that a screenshot couldn't be uploaded. */
const UPLOAD_REFUSED = -20003;

const readReport = record({
  resources: list(filledText),
  description: filledText,
  kv_order_id: filledText,
  contact_type: filledText,
  contact: filledText,
});

/** Receives users' reports about bots that stopped with an error, and stores their screenshots. */
export function feedback({ router, state }: Services): void {
  router.post('tradeServiceHost', '/feedback/resource/', { access: 'account' }, (call) => {
    const { size } = call.body(record({ content_type: filledText, size: positiveAmount }));
    // The limit itself is refused too: 2,097,152 bytes are too many, 2,097,151 are accepted.
    if (size >= MAX_BYTES) refuse(refusalCode.malformed, 'a screenshot must be smaller than 2 MB');
    const key = `feedback/${randomBytes(8).toString('hex')}`;
    const fields = { key, policy: randomBytes(24).toString('hex') };
    // Remembers the owner and the announced size, which the later steps compare. The screenshot
    // can't be used in a report until `isStored` is true.
    state.screenshots.set(key, { userId: call.user.id, fields, size, isStored: false });
    const upload_url = `http://${call.headers.host}${pathOf('tradeServiceHost')}/feedback/store`;
    return answer({ upload_url, upload_body: fields, key });
  });

  // The upload comes without an account, so the entry in `state.screenshots` is what links the
  // file to its user.
  const open = { access: 'open', commonParameters: false } as const;
  router.post('tradeServiceHost', '/feedback/store', open, (sent) => {
    const { upload, file } = readUpload(sent, state.screenshots);
    if (file.content.length !== upload.size) {
      refuse(refusalCode.malformed, 'the file must be as large as announced');
    }
    upload.isStored = true;
    return { status: 204, headers: {}, body: '' };
  });

  router.post('tradeServiceHost', '/feedback/', { access: 'account' }, ({ user, body }) => {
    const report = body(readReport);
    for (const key of report.resources) {
      // An unknown key gives undefined, whose `userId` differs from the user's id, so it is
      // refused like another user's screenshot. One bad key refuses the whole report before
      // anything is stored.
      const shot = state.screenshots.get(key);
      if (shot?.userId !== user.id || !shot.isStored) {
        refuse(UPLOAD_REFUSED, `no screenshot ${key} was uploaded`);
      }
    }
    state.reports.push({ ...report, userId: user.id });
    return answer();
  });
}
