import type { ImageSourcePropType, StyleProp, ViewStyle } from 'react-native';

export interface CheckItem {
  id: string | number;
  title: string;
  icon?: ImageSourcePropType;
  /** Keeps a `CheckItemPage` open when the user chooses this item. */
  disable?: boolean;
}

export interface CheckItemViewProps {
  data: Pick<CheckItem, 'title' | 'icon'>;
  checked: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}
