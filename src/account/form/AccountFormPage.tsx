/*
 * Lays out an account form as a single scrolling column, with the heading above whatever fields
 * and buttons the caller passes in.
 */
import { FormScrollView } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';

interface AccountFormPageProps {
  title: string;
  children: ReactNode;
}

export const AccountFormPage = ({ title, children }: AccountFormPageProps) => {
  const styles = useStyle(createStyles);
  // The title is part of the scrolled content, so it moves away with the fields and leaves them
  // more room.
  return (
    <FormScrollView style={styles.page} contentContainerStyle={styles.content}>
      <Text style={styles.title} role="heading">
        {title}
      </Text>
      {children}
    </FormScrollView>
  );
};

/**
 * The padding belongs to the content, not to the page: it scrolls along, and `bottomOffset` adds
 * space after the last child.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    page: { flex: 1 },
    content: { paddingTop: 12, paddingHorizontal: 24, paddingBottom: Constants.bottomOffset },
    title: {
      marginBottom: 24,
      fontSize: 28,
      lineHeight: 39,
      fontWeight: Constants.bold_600,
      color: coloursOf(theme).text,
    },
  });
