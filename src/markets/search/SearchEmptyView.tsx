/*
 * Lists the user's earlier search terms as buttons, with a button that deletes the history. The
 * terms and the delete function come from `useSearchHistoryData`, and a tap hands the term to the
 * parent through `onPressHistory`. With no terms, nothing is drawn, not even the heading.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import deleteIcon from '../../images/icon/ic_delete.png';
import { useSearchHistoryData } from './useSearchHistoryData';

interface SearchEmptyViewProps {
  /**
   * Gets the term exactly as it is stored; what happens to the search field is up to the parent.
   */
  onPressHistory: (text: string) => void;
}

/** Shows the search history while the search field is empty. */
export const SearchEmptyView = ({ onPressHistory }: SearchEmptyViewProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const { searchHistory, deleteSearchHistory } = useSearchHistoryData();
  // This return must stay below the hooks: React needs the same hooks in each render, also when
  // the history becomes empty.
  if (searchHistory.length === 0) return null;

  // Each term is its own React key, so the history must not hold a term twice.
  return (
    <View style={styles.history}>
      <View style={styles.header}>
        <Text style={styles.title} role="heading">
          {str('search_history')}
        </Text>
        <Pressable
          style={styles.delete}
          role="button"
          aria-label={str('grid_detail_delete')}
          onPress={deleteSearchHistory}
        >
          <Image source={deleteIcon} style={styles.deleteIcon} tintColor={styles.term.color} />
        </Pressable>
      </View>
      <View style={styles.terms}>
        {searchHistory.map((text) => (
          <Pressable
            key={text}
            style={styles.chip}
            role="button"
            hitSlop={5}
            onPress={() => onPressHistory(text)}
          >
            <Text style={styles.term}>{text}</Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // The delete button is 44 by 44 around an icon of 16, which gives fingers more room, and
  // `flex-end` keeps the icon in line with the right edge. The chip's radius of 17 is half its
  // height of 34, which makes its ends round.
  return StyleSheet.create({
    history: { paddingHorizontal: 15 },
    header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    title: { fontSize: 14, fontWeight: Constants.bold, color: colours.text },
    delete: { height: 44, width: 44, alignItems: 'flex-end', justifyContent: 'center' },
    deleteIcon: { width: 16, height: 16 },
    terms: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
    chip: {
      height: 34,
      paddingHorizontal: 14,
      borderRadius: 17,
      justifyContent: 'center',
      backgroundColor: colours.field,
    },
    term: { fontSize: 13, color: colours.textSoft },
  });
};
