/*
 * Logs a failure of the bot list as a warning, in JSON form.
 */
import { getTradeDependencyInstance, LogLevel } from '@kestrelvane/trade_lib';

export const logListFailure = (failure: unknown): void =>
  getTradeDependencyInstance().log(LogLevel.LEVEL_WARNING, 'BotOrderList', JSON.stringify(failure));
