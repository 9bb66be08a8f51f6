import { getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { type Observable, Subject } from 'rxjs';

/** What a channel holds, and the stream that carries it. */
export class CacheData<Data> {
  /** Until the first push what is held comes from the device. */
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
