import { type Observable, Subject } from 'rxjs';
import type { DocumentaryEventType } from '../types/orderCardEnums';

/** A command for copy trading. For "createOrder", `value` is the bot to copy. */
export interface DocumentaryCommand {
  type: DocumentaryEventType;
  value?: unknown;
}

/**
 * Sends copy-trading commands from one screen to another. A command is lost if no screen listens at
 * that moment.
 */
export class DocumentaryEvent {
  static readonly instance = new DocumentaryEvent();

  readonly #commands = new Subject<DocumentaryCommand>();

  sendCommand(command: DocumentaryCommand): void {
    this.#commands.next(command);
  }

  listenEvent(): Observable<DocumentaryCommand> {
    return this.#commands.asObservable();
  }
}
