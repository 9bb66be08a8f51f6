/*
 * Puts the fields of a form in a scroll view that hides the keyboard on dragging, with even gaps
 * between fields and `Constants.bottomOffset` kept free below the last.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { FormScrollView } from '../../kit/inputs/FormScrollView';
import { Constants } from '../../kit/text/Constants';

export const FormPage = ({ children }: PropsWithChildren) => (
  <FormScrollView keyboardDismissMode="on-drag" contentContainerStyle={styles.form}>
    {children}
  </FormScrollView>
);

const styles = StyleSheet.create({
  form: { padding: 15, paddingTop: 10, paddingBottom: Constants.bottomOffset, gap: 18 },
});
