/** The trade API library: enumerations, exchanges, bot orders, the trade API and its sockets. */
export * from './orders/futureEnums';
