import { LogLevel } from '../enums/hostEnums';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { LOG_TAG } from './connectWebSocket';

/** How long a channel may send nothing: after connecting, and after its last data. */
const MAX_FIRST_SILENCE_MS = 3000;
const MAX_SILENCE_MS = 10_000;

/** The last data of a channel. Detects when the channel stops sending. */
export class DataRequest<T> {
  haveNewData = false;
  /** The time of connecting or of the last subscription. */
  connectTime = 0;
  /** The time of the last data; 0 until data is emitted after `connectTime`. */
  lastEmitTime = 0;

  constructor(
    private readonly emit: (data: T) => void,
    private data: T,
  ) {}

  get cachedData(): T {
    return this.data;
  }

  setCacheData(data: T): void {
    this.data = data;
    this.haveNewData = true;
  }

  resetTime(): void {
    this.haveNewData = false;
    this.connectTime = Date.now();
    this.lastEmitTime = 0;
  }

  checkDisconnect(): boolean {
    if (this.haveNewData) return false;
    if (this.lastEmitTime > 0) return Date.now() - this.lastEmitTime > MAX_SILENCE_MS;
    const silence = Date.now() - this.connectTime;
    if (silence <= MAX_FIRST_SILENCE_MS) return false;
    getTradeDependencyInstance().log(
      LogLevel.LEVEL_INFO,
      LOG_TAG,
      `no data after connect ${silence}`,
    );
    return true;
  }

  /** Restarts the time in which the channel must send data. */
  afterReSubscribe(): void {
    this.haveNewData = false;
    if (this.lastEmitTime > 0) this.lastEmitTime = Date.now();
    else this.connectTime = Date.now();
  }

  /** Emits the value with which the channel starts again. */
  resetData(data: T): void {
    this.setCacheData(data);
    this.emitData();
    this.lastEmitTime = 0;
  }

  emitData(): void {
    this.emit(this.data);
    this.haveNewData = false;
    this.lastEmitTime = Date.now();
  }
}
