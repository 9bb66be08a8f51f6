/*
 * Lays out a back button, a title and an optional component in one row. The side slots are equally
 * wide, which keeps the title in the middle of the bar even when the right slot is empty.
 */
import { useColours } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import { NavigationLeft } from './NavigationLeft';

interface NavigationHeaderProps {
  title: string;
  /**
   * Shown in the middle of a slot 60 wide, which doesn't grow with its content.
   */
  rightComponent?: ReactNode;
  /** Called when the back button is pressed. By default a press leaves the screen. */
  onBackPress?: () => void;
}

/** A header for screens that hide the navigator's header. */
export const NavigationHeader = ({ title, rightComponent, onBackPress }: NavigationHeaderProps) => {
  const colours = useColours();
  const navigation = useNavigation();
  return (
    <View style={styles.bar}>
      <View style={styles.slot}>
        <NavigationLeft onPress={onBackPress ?? (() => navigation.goBack())} />
      </View>
      <PText role="heading" numberOfLines={1} style={[styles.title, { color: colours.text }]}>
        {title}
      </PText>
      <View style={[styles.slot, styles.rightSlot]}>{rightComponent}</View>
    </View>
  );
};

/**
 * The title takes what the slots leave, 360 - 2 * 60 = 240 in a bar 360 wide, and is cut off after
 * one line.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', width: '100%', height: 55 },
  slot: { width: 60 },
  rightSlot: { height: '100%', alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, fontSize: 17, fontWeight: Constants.bold, textAlign: 'center' },
});
