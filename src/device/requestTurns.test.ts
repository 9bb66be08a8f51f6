/*
 * Checks how many requests run at once, and in which order waiting ones start. Each request is a
 * `Subject` that stays open until the test answers it, and its `observed` flag tells whether it
 * has been started and has not ended yet.
 */
import { Subject } from 'rxjs';
import { expect, it } from 'vitest';
import { inBackground, inTurn } from './requestTurns';

it('starts a waiting request when another one ends, but not after its subscriber has left', () => {
  const answers = Array.from({ length: 8 }, () => new Subject<void>());
  const subscriptions = answers.map((answer) =>
    inBackground(() => answer).subscribe({ error: () => {} }),
  );
  const running = () => answers.flatMap(({ observed }, index) => (observed ? index : []));
  expect(running()).toEqual([0, 1, 2, 3]);
  subscriptions[4]?.unsubscribe();
  answers[0]?.next();
  // Request 4 left while it waited, so the free turn goes to 5.
  expect(running()).toEqual([1, 2, 3, 5]);
  answers[1]?.error('lost');
  subscriptions[2]?.unsubscribe();
  expect(running()).toEqual([3, 5, 6, 7]);
  for (const subscription of subscriptions) subscription.unsubscribe();
});

it('sends six requests at a time, of which four may be in the background', () => {
  const startAll = (send: typeof inTurn) => {
    const answers = Array.from({ length: 8 }, () => new Subject<void>());
    for (const answer of answers) send(() => answer).subscribe();
    return answers;
  };
  const background = startAll(inBackground);
  const polls = startAll(inTurn);
  const countRunning = () =>
    [background, polls].map((answers) => answers.filter(({ observed }) => observed).length);
  expect(countRunning()).toEqual([4, 2]);
  background[0]?.next();
  // The next request in the background waits for the polls that came before it.
  expect(countRunning()).toEqual([3, 3]);
  // Each answered poll lets the next one start, so the loop also reaches polls that were still
  // waiting.
  for (const answer of polls) answer.next();
  expect(countRunning()).toEqual([4, 0]);
});
