/*
 * Lays two panes over each other in a bar of fixed height and shows one at a time: the title with
 * its buttons, or the search field. `isSearching` chooses the pane. The typed text isn't kept here
 * but goes from `SearchHeader` straight to the parent, which also hears of a cancelled search as
 * an empty text.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { type Ref, useState } from 'react';
import { Image, Keyboard, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import lens from '../../resource/images/icon/nav_search.png';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import type { ClearButtonTextInputHandle } from '../inputs/ClearButtonTextInput';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import { NavigationLeft } from './NavigationLeft';
import { SearchHeader } from './SearchHeader';

interface NavSearchBarProps {
  ref?: Ref<ClearButtonTextInputHandle>;
  title: string;
  /**
   * Serves both as the hint in the text field and as the search icon's label for screen readers.
   */
  placeholder?: string;
  /**
   * Called with '' on cancelling too, so the parent needs no separate callback to end its search.
   */
  onTextChanged: (text: string) => void;
  searchBgStyle?: StyleProp<ViewStyle>;
}

/** A header whose search icon turns it into a text field. */
export const NavSearchBar = ({
  ref,
  title,
  placeholder,
  onTextChanged,
  searchBgStyle,
}: NavSearchBarProps) => {
  const theme = useTheme();
  const navigation = useNavigation();
  const [isSearching, setSearching] = useState(false);

  // Only the closing of the keyboard waits. The title returns and the parent gets the empty text
  // at once.
  const cancel = () => {
    // Closes the keyboard a little later, since the text field may take the focus again while it is
    // being hidden.
    setTimeout(Keyboard.dismiss, 100);
    setSearching(false);
    onTextChanged('');
  };

  // Both panes are mounted from the start, so `autoFocus` follows `isSearching`: the hidden field
  // must not ask for the focus before the user presses the icon.
  return (
    <View style={styles.bar}>
      <View style={[styles.pane, isSearching && styles.hidden]}>
        <NavigationLeft onPress={() => navigation.goBack()} />
        <PText
          role="heading"
          numberOfLines={1}
          style={[styles.title, { color: theme.colorTextAccent }]}
        >
          {title}
        </PText>
        <TouchableOpacity
          onPress={() => setSearching(true)}
          aria-label={placeholder}
          style={styles.searchButton}
        >
          <Image source={lens} style={[styles.lens, { tintColor: theme.colorTextAccent }]} />
        </TouchableOpacity>
      </View>
      <View style={[styles.pane, !isSearching && styles.hidden]}>
        <SearchHeader
          ref={ref}
          autoFocus={isSearching}
          searchHint={placeholder}
          onSearchChanged={onTextChanged}
          onCancel={cancel}
          style={styles.search}
          searchBgStyle={searchBgStyle}
        />
      </View>
    </View>
  );
};

/**
 * The title is positioned absolutely, so the buttons' widths don't shift its centre. The insets of
 * 55 keep it off the search button: a bar 360 wide leaves it 250. Without `pointerEvents: 'none'`
 * it could catch presses meant for what lies beneath it.
 */
const styles = StyleSheet.create({
  bar: { height: 55 },
  pane: { ...StyleSheet.absoluteFill, flexDirection: 'row', alignItems: 'center' },
  // The search field stays mounted while it is hidden, so that the parent can always use its ref. It
  // doesn't keep its text.
  hidden: { display: 'none' },
  title: {
    position: 'absolute',
    left: 55,
    right: 55,
    fontSize: 17,
    fontWeight: Constants.bold,
    textAlign: 'center',
    pointerEvents: 'none',
  },
  searchButton: {
    width: 55,
    height: '100%',
    marginLeft: 'auto',
    alignItems: 'center',
    justifyContent: 'center',
  },
  lens: { width: 20, height: 20 },
  search: { flex: 1 },
});
