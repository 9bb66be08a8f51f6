/*
 * Leaves each request open until its subject emits, fails or loses its subscriber, so the observed
 * subjects are the running requests.
 */
import { Subject } from 'rxjs';
import { expect, it } from 'vitest';
import { inBackground } from './inBackground';

it('starts a waiting request when another one ends, but not after its subscriber has left', () => {
  const answers = Array.from({ length: 8 }, () => new Subject<void>());
  const subscriptions = answers.map((answer) =>
    inBackground(() => answer).subscribe({ error: () => {} }),
  );
  const running = () => answers.flatMap(({ observed }, index) => (observed ? index : []));
  expect(running()).toEqual([0, 1, 2, 3]);
  // Request 4 is still waiting here, so the next free place goes to 5.
  subscriptions[4]?.unsubscribe();
  answers[0]?.next();
  expect(running()).toEqual([1, 2, 3, 5]);
  answers[1]?.error('lost');
  subscriptions[2]?.unsubscribe();
  expect(running()).toEqual([3, 5, 6, 7]);
});
