import type { ReadBenchmark } from './benchmark';
import { builtApp, startScripts, weigh, withImports } from './firstScript';

const GOAL_KB = 225;

/**
 * Measures the scripts that the first visit of the Trade tab adds. Forms, details and sheets of
 * bots must load only when they are opened: throws when a static import has added one to the tab.
 */
async function weighTradeTab() {
  const { scripts, lazyModules } = await builtApp();
  const start = startScripts(scripts);
  const page = withImports(scripts, ({ moduleIds }) =>
    moduleIds.some((id) => id.endsWith('/src/start/TradePage.tsx')),
  );
  if (page.size === 0) throw new Error('No script contains the Trade tab');
  const added = [...page].filter((script) => !start.has(script));
  const early = added
    .flatMap((script) => scripts.get(script)?.moduleIds ?? [])
    .filter((id) => lazyModules.has(id) && id.includes('/quilmo_trade_ui/'));
  if (early.length > 0) throw new Error(`The Trade tab loads at once:\n${early.join('\n')}`);
  return { ours: weigh(added), reference: GOAL_KB };
}

export default {
  name: 'Script that the Trade tab adds',
  unit: 'kB',
  read: weighTradeTab,
} satisfies ReadBenchmark;
