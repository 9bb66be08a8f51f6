/*
 * Passes the caller's props on to the trading kit's search header, but fixes its input field and
 * its background colour, which depends on the dark theme.
 */
import {
  SearchHeader as KitSearchHeader,
  type SearchHeaderProps,
} from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { ClearButtonTextInput } from './ClearButtonTextInput';

/** The kit's search header with the style of the app's own pages. */
export const SearchHeader = ({
  style,
  ...props
}: Pick<SearchHeaderProps, 'ref' | 'onSearchChanged' | 'onCancel' | 'searchHint' | 'style'>) => {
  const { isDark } = useTheme();
  return (
    <KitSearchHeader
      {...props}
      Field={ClearButtonTextInput}
      style={[styles.row, style]}
      searchBgStyle={{ backgroundColor: isDark ? '#1A1C1F' : '#F8F9FB' }}
    />
  );
};

/**
 * The caller's style follows this one, so it can override the margin.
 */
const styles = StyleSheet.create({ row: { marginTop: 15 } });
