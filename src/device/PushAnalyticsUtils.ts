/** Registers the device for push messages and labels what analytics records. */
export class PushAnalyticsUtils {
  static readonly shared = new PushAnalyticsUtils();

  async init(): Promise<void> {}
}
