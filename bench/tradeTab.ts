import type { ReadBenchmark } from './benchmark';
import { builtApp, startScripts, weigh, withImports } from './firstScript';

const GOAL = 225;

/**
 * What the first look at the Trade tab adds to the app's start. Forms, details and sheets of bots
 * come when they are opened: it fails for one that a plain import has drawn into the tab.
 */
async function weighTradeTab() {
  const { scripts, laterModules } = await builtApp();
  const start = startScripts(scripts);
  const page = withImports(scripts, ({ facadeModuleId }) =>
    Boolean(facadeModuleId?.endsWith('/src/start/TradePage.tsx')),
  );
  const added = [...page].filter((script) => !start.has(script));
  const early = added
    .flatMap((script) => scripts.get(script)?.moduleIds ?? [])
    .filter((id) => laterModules.has(id) && id.includes('/quilmo_trade_ui/'));
  if (early.length > 0) throw new Error(`The Trade tab loads at once:\n${early.join('\n')}`);
  return { ours: weigh(added), reference: GOAL };
}

export default {
  name: 'Script that the Trade tab adds',
  unit: 'kB',
  read: weighTradeTab,
} satisfies ReadBenchmark;
