/** A value with a reference count. */
export class RefWrapper<T> {
  /**
   * The count starts at 1 because whoever creates the wrapper already counts as the first
   * subscriber.
   */
  constructor(
    readonly value: T,
    private refCount = 1,
  ) {}

  setRefCountValue(count: number): void {
    this.refCount = count;
  }

  add(): void {
    this.refCount += 1;
  }

  delete(): void {
    this.refCount -= 1;
  }

  get count(): number {
    return this.refCount;
  }
}
