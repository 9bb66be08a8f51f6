import { Subject } from 'rxjs';

/** The stretch of a list's content that the user sees, in points from the content's top. */
export class Viewport {
  private top = 0;
  /** 0 until the list has been laid out. */
  private height = 0;
  private readonly moved = new Subject<void>();

  move(change: { top?: number; height?: number }): void {
    this.top = change.top ?? this.top;
    this.height = change.height ?? this.height;
    this.moved.next();
  }

  readonly subscribe = (onMove: () => void): (() => void) => {
    const hearing = this.moved.subscribe(onMove);
    return () => hearing.unsubscribe();
  };

  /** Before the list is laid out, everything may be seen. */
  shows(from: number, to: number): boolean {
    return this.height === 0 || (to > this.top && from < this.top + this.height);
  }

  reaches(place: number): boolean {
    return this.height > 0 && this.top + this.height > place;
  }
}
