/*
 * Turns the theme into the one style sheet that the test, its two result screens and the question
 * card share, so a change here shows on all of them.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Constants } from '../../kit/text/Constants';

/**
 * An answer's ring is built from layers: `mark` gives the size of 18, `ring` the radius of 9 that
 * makes it a circle, and `filledRing` only overrides border width and colour, so it must come
 * last. Its border of 5 leaves a hole of 8 in the middle, as 18 - 2 * 5 = 8.
 */
export const createExamStyle = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    page: { flex: 1, backgroundColor: colours.ground },
    list: { padding: 16, paddingBottom: Constants.bottomOffset, gap: 12 },
    card: { padding: 16, gap: 12, borderRadius: 12, backgroundColor: colours.surface },
    title: { fontSize: 18, lineHeight: 25, fontWeight: Constants.bold, color: colours.text },
    question: { fontSize: 15, lineHeight: 21, fontWeight: Constants.bold, color: colours.text },
    answer: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 10 },
    text: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: colours.textSoft },
    mark: { width: 18, height: 18 },
    ring: { borderWidth: 1.5, borderRadius: 9, borderColor: colours.edge },
    filledRing: { borderWidth: 5, borderColor: '#075DE3' },
    line: { height: StyleSheet.hairlineWidth, marginVertical: 8, backgroundColor: colours.edge },
    success: { alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32 },
    passed: { width: 96, height: 96, marginBottom: 8 },
    centred: { textAlign: 'center' },
  });
};
