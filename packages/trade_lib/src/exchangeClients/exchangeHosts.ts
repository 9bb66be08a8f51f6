/**
 * The addresses of the exchanges. Tests and builds for other regions replace them before a client
 * is created. Exchanges that have closed or whose address isn't confirmed have an address under the
 * reserved `.example`: a user's key must never reach the new owner of an old domain.
 */
export const exchangeHosts = {
  binance: {
    rest: 'https://api.binance.com',
    restInChina: 'https://api.binance.com',
    socket: 'wss://stream.binance.com:9443',
    socketInChina: 'wss://stream.binance.com:9443',
  },
  huobi: {
    rest: 'https://api.huobi.pro',
    restInChina: 'https://api.huobi.pro',
    socket: 'wss://api.huobi.pro',
    socketInChina: 'wss://api.huobi.pro',
    /** The host name that every signature must contain, whatever address the request goes to. */
    signedName: 'api.huobi.pro',
  },
  okex: {
    rest: 'https://www.okx.com',
    restInChina: 'https://www.okx.com',
    socket: 'wss://real.okex.example:10441/websocket',
  },
  gateIO: {
    rest: 'https://api.gateio.ws',
    restInChina: 'https://api.gateio.ws',
    socket: 'wss://ws.gate.io/v3/',
  },
  fcoin: {
    rest: 'https://api.fcoin.example',
    web: 'https://www.fcoin.example',
    socket: 'wss://api.fcoin.example/v2/ws',
  },
  bibox: { rest: 'https://api.bibox.example' },
  coinPark: { rest: 'https://api.coinpark.example' },
  bitForex: { rest: 'https://api.bitforex.example' },
  bitMax: { rest: 'https://bitmax.example' },
  upbit: { rest: 'https://api.upbit.com' },
  coinBig: { rest: 'https://www.coinbig.example' },
  ocx: { rest: 'https://openapi.ocx.example' },
  topOne: {
    server: 'https://server.top.example',
    depth: 'https://depth.top.example',
    trade: 'https://trade.top.example',
  },
};
