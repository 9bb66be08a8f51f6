import type { DrawerConfig } from './AppStoreState';

const initialConfig: DrawerConfig = { sizeType: 'max' };

/**
 * The reducer for the store's `drawerCfg`. No action changes this record, and no screen reads it.
 */
export const DrawerControl = {
  reducer: (state: DrawerConfig = initialConfig): DrawerConfig => state,
};
