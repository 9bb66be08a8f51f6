import { ExchangeID } from '../../exchanges/ExchangeID';
import type { ConnectorKey } from '../connectorClients';
import { BiboxEx } from './BiboxEx';
import { bitforex } from './bitforex';
import { CoinParkImpl } from './CoinParkImpl';
import { exchangeClass } from './droppedExchange';
import { LBankEx } from './LBankEx';
import type { LibraryConfig, LibraryExchange } from './library';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';
import { UexEx } from './UexEx';

type Maker = (config: LibraryConfig & { apiKey: string; secret: string }) => LibraryExchange;

/**
 * Exchanges that need no client class of our own, as members of `ExchangeID`. In lower case, most
 * members are also the library's names for the exchanges.
 */
const members = `
  _1BTCXE ACX ALLCOIN ANX ANYBITS BIT2C BITBAY BITFLYER BITLISH BITMARKET BITMEX BITSANE
  BITSO BITZ BL3P BLEUTRADE BRAZILIEX BTCBOX BTCMARKETS BTCTRADEIM BTCTRADEUA BTCTURK
  BXINTH CCEX CHILEBIT COINCHECK COINEGG COINEXCHANGE COINEX COINFALCON COINFLOOR COINGI
  COINMATE COINNEST COINONE COINSPOT COINTIGER COOLCOIN CRYPTON DERIBIT DSX ETHFINEX
  EXMO EXX FLOWBTC FOXBIT FYBSE FYBSG GATECOIN GEMINI GETBTC HADAX ICE3X
  INDEPENDENTRESERVE ITBIT KUNA LAKEBTC LIQUI LIVECOIN LUNO LYKKE MERCADOBITCOIN
  MIXCOINS NEGOCIECOINS NOVA PAYMIUM QUADRIGACX SOUTHXCHANGE SURBITCOIN THEROCK TIDEBIT TIDEX
  URDUBIT VAULTORO VBTC VIRWOX XBTCE ZAIF ZB`
  .trim()
  .split(/\s+/) as (keyof typeof ExchangeID)[];

const otherLibraryNames = new Map<string, string>([['MERCADOBITCOIN', 'mercado']]);

const libraryMaker =
  (member: string): Maker =>
  (config) => {
    const name = otherLibraryNames.get(member) ?? member.toLowerCase();
    const Client = transfer2ConnectorClass(exchangeClass(name));
    return new Client(config);
  };

const makers = new Map<unknown, Maker>([
  ...members.map((member) => [ExchangeID[member], libraryMaker(member)] as const),
  [ExchangeID.COBINHOOD, ({ apiKey }) => new (exchangeClass('cobinhood'))({ apiKey })],
  [ExchangeID.BIBOX, ({ apiKey: key, secret }) => new BiboxEx({ key, secret })],
  [ExchangeID.BITFOREX, (config) => new bitforex(config)],
  [ExchangeID.COINPARK, (config) => new CoinParkImpl(config)],
  [ExchangeID.LBANK, (config) => new LBankEx(config)],
  [ExchangeID.UEX, (config) => new UexEx(config)],
]);

/**
 * Creates the client with which portfolio import reads an account. The ids of the exchanges are
 * case-sensitive.
 */
export const ConnectorClientFactory = {
  create(id: string, key?: ConnectorKey): LibraryExchange {
    const make = makers.get(id);
    if (!make) throw `Unsupported exchange: ${id}`;
    const { apiKey = '', apiSecret: secret = '', phrase = '' } = key ?? {};
    // Clients read the third field of a key under one of these two names.
    return make({ apiKey, secret, uid: phrase, password: phrase });
  },
};
