/*
 * Switches a page's header between a title with a search button and a search field. This component
 * holds only the mode: each change of the text goes straight to the parent through
 * `onTextChanged`, so the parent decides what to do with it.
 */
import type { ClearButtonTextInputHandle } from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import searchIcon from '../images/ic_search.png';
import { Header } from '../navigation/Header';
import { SearchHeader } from './SearchHeader';

interface NavSearchBarProps {
  ref?: Ref<Pick<ClearButtonTextInputHandle, 'blur'>>;
  title: string;
  /**
   * The hint in the empty field, and also the accessible name of the search button, which shows
   * only an icon.
   */
  placeholder?: string;
  onTextChanged: (text: string) => void;
}

/** A page header whose search button replaces the title with a search field. */
export const NavSearchBar = ({ ref, title, placeholder, onTextChanged }: NavSearchBarProps) => {
  const theme = useTheme();
  const field = useRef<ClearButtonTextInputHandle>(null);
  // Only one of the two headers is mounted at a time, so each search starts with a new field.
  const [mode, setMode] = useState<'normal' | 'search'>('normal');
  // Offers the parent nothing but `blur`. It does nothing in normal mode, when there is no field.
  useImperativeHandle(ref, () => ({ blur: () => field.current?.blur() }));

  return (
    <View style={styles.bar}>
      {mode === 'search' ? (
        <SearchHeader
          ref={field}
          searchHint={placeholder}
          onSearchChanged={onTextChanged}
          onCancel={() => {
            setMode('normal');
            // The field disappears along with its text, so the parent must hear of it, or it would
            // keep using the last search.
            onTextChanged('');
          }}
        />
      ) : (
        <Header
          title={title}
          rightView={
            <Pressable
              style={styles.search}
              role="button"
              aria-label={placeholder}
              onPress={() => setMode('search')}
            >
              <Image source={searchIcon} style={styles.icon} tintColor={theme.colorTextAccent} />
            </Pressable>
          }
        />
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  bar: { height: 64 },
  search: { height: 46, justifyContent: 'center', paddingHorizontal: 16 },
  icon: { width: 25, height: 25 },
});
