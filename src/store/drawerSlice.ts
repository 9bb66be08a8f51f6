export interface DrawerConfig {
  sizeType: 'max';
}

const initialConfig: DrawerConfig = { sizeType: 'max' };

/** The size of the drawer, which no action changes. */
export const DrawerControl = {
  reducer: (state: DrawerConfig = initialConfig): DrawerConfig => state,
};
