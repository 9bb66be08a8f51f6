import axios from 'axios';
import { MAY_BE_SENT_TWICE } from '../services/core/secondRun';

/**
 * Tells the local services which requests the app may repeat after a failure. They run these twice,
 * and refuse those that change something a second time.
 */
export function markHarmlessRequests(): void {
  axios.interceptors.request.use((request) => {
    if (request.mayBeSentTwice) request.headers.set(MAY_BE_SENT_TWICE, 'yes');
    return request;
  });
}
