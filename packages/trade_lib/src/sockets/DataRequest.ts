import { LogLevel } from '../enums/hostEnums';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { LOG_TAG } from './connectWebSocket';

/**
 * How long a channel may send nothing, after connecting and after its last data, before it counts
 * as broken.
 */
const MAX_FIRST_SILENCE_MS = 3000;
const MAX_SILENCE_MS = 10_000;

/** The last data of a channel. Detects when the channel stops sending. */
export class DataRequest<T> {
  haveNewData = false;
  /** When the socket connected or last subscribed to the channel, in milliseconds since 1970. */
  connectTime = 0;
  /** When the channel last emitted data; 0 if it hasn't since `connectTime`. */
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

  /** Replaces the channel's data, for example by an empty list when another pair is selected. */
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
