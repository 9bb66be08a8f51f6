let questions = 0;
/** By the question's name: which one of those that have been answered was asked last. */
const lastAnswered = new Map<string, number>();

/**
 * The answers to a question that is asked again and again can come in any order, and a late one
 * would undo what the user has done since. Call this when asking. The function that it gives tells,
 * when the answer has come, that none to a later question has been taken before.
 */
export function acceptOnlyNewer(question: string): () => boolean {
  questions += 1;
  const place = questions;
  return () => {
    if (place < (lastAnswered.get(question) ?? 0)) return false;
    lastAnswered.set(question, place);
    return true;
  };
}
