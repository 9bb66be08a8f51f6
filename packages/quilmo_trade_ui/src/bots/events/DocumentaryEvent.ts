import { type Observable, Subject, share } from 'rxjs';
import type { DocumentaryEventType } from '../types/orderCardEnums';

/** `value` is the bot to copy. */
export interface DocumentaryCommand {
  type: DocumentaryEventType;
  value?: unknown;
}

/** Carries copy-trading commands between screens. One that nobody listens to is lost. */
export class DocumentaryEvent {
  static readonly instance = new DocumentaryEvent();

  readonly #commands = new Subject<DocumentaryCommand>();
  readonly #shared = this.#commands.pipe(share());

  sendCommand(command: DocumentaryCommand): void {
    this.#commands.next(command);
  }

  listenEvent(): Observable<DocumentaryCommand> {
    return this.#shared;
  }
}
