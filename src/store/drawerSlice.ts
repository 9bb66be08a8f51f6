export interface DrawerConfig {
  sizeType: 'max';
}

const initialConfig: DrawerConfig = { sizeType: 'max' };

/** The drawer has one size for the whole run. */
export const DrawerControl = {
  reducer: (state: DrawerConfig = initialConfig): DrawerConfig => state,
};
