import { getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { type Observable, Subject } from 'rxjs';

/** Holds the last data of a channel, and emits them when they change. */
export class CacheData<Data> {
  /** Whether the data still come from the device's storage; false from the first push on. */
  private isLocalCache = true;
  readonly productType = getTradeDependencyInstance().getProductType();

  constructor(
    protected dataCache: Data,
    private readonly subject: Subject<Data> = new Subject(),
  ) {}

  updateCache(data: Data): void {
    this.dataCache = data;
    this.emit();
  }

  getLocalCacheFlag(): boolean {
    return this.isLocalCache;
  }

  changeLocalCacheFlag(flag: boolean): void {
    this.isLocalCache = flag;
  }

  getCacheData(): Data {
    return this.dataCache;
  }

  emit(): void {
    this.subject.next(this.dataCache);
  }

  getDataSubject(): Observable<Data> {
    return this.subject;
  }
}
