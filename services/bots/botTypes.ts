import { draftArbitrage } from './strategies/arbitrage';
import { draftGrid } from './strategies/grid';
import { draftInfinityGrid } from './strategies/infinityGrid';
import { draftDca, draftTwap } from './strategies/investPlans';
import { draftOldGrid } from './strategies/oldGrid';
import { draftRebalance } from './strategies/rebalance';
import { draftStopLimit, draftStopLimitPro } from './strategies/stopOrders';
import { draftSmartTrade, draftTrailingStop } from './strategies/trailing';
import type { CreateDraft } from './strategy';

/** The three routes that create bots, each with the types that it accepts. */
const creationPaths = {
  '/order/create': {
    'stop-limit': draftStopLimit,
    grid: draftOldGrid,
    trailing_stop: draftTrailingStop,
    aip: draftDca,
    twap: draftTwap,
    ig: draftInfinityGrid,
  },
  '/order/:type/create': {
    grid_pro: draftGrid,
    grid_classic: draftGrid,
    short_grid: draftGrid,
    loan_grid: draftGrid,
    leverage_grid: draftGrid,
    short_leverage_grid: draftGrid,
    future_grid: draftGrid,
  },
  '/orders/:type/': {
    grid_v3: draftGrid,
    stop_limit_pro: draftStopLimitPro,
    smart_trade: draftSmartTrade,
    smart_rebalance: draftRebalance,
    fsa: draftArbitrage,
    cm_fsa: draftArbitrage,
  },
} as const satisfies Record<string, Record<string, CreateDraft>>;

export type CreationPath = keyof typeof creationPaths;

/** The bot types that can be created. */
export type BotType = {
  [Path in CreationPath]: keyof (typeof creationPaths)[Path];
}[CreationPath];

export const createDraftOf = (path: CreationPath, type: string): CreateDraft | undefined =>
  new Map<string, CreateDraft>(Object.entries(creationPaths[path])).get(type);

export const creationPathOf = (type: string): CreationPath | undefined =>
  (['/order/create', '/order/:type/create', '/orders/:type/'] as const).find((path) =>
    createDraftOf(path, type),
  );

/**
 * Whether the type is one of the newer grids. For these, the user has to confirm a warning when the
 * pair is under maintenance.
 */
export const isNewerGrid = (type: string): boolean =>
  createDraftOf('/order/:type/create', type) !== undefined || type === 'grid_v3';

/** Whether bots of this type trade on the futures account of their key, not on its spot account. */
export const usesFuturesAccount = (type: string): boolean => type === 'future_grid';

/**
 * Bot types that `/order/cancel` stops. Newer types have the route `/orders/:type/:id/cancel/`
 * instead.
 */
export const olderTypes: readonly string[] = ['grid', 'aip', 'twap', 'trailing_stop', 'stop-limit'];
