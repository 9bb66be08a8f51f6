import { useGridAIStrategy } from './old/useGridAIStrategy';

/** Strategies for grids, and what the first generation of grid bots checks before it begins. */
export const GridUtils = { useGridAIStrategy } as const;
