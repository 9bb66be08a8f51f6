import { Text, useColours } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import helpIcon from '../../images/icon/ic_help.png';
import { openOutside } from '../../web/openOutside';
import { OrderDetailTools } from './OrderDetailTools';

interface PlanFigure {
  title: string;
  value: string;
  color?: string;
}

interface PlanHeaderProps {
  title: ReactNode;
  /** The web page that explains the bot's values. */
  help: { name: string; address: string };
  /** The bot's values: columns from left to right, each with its values from top to bottom. */
  columns: readonly (readonly PlanFigure[])[];
}

/** The header of a DCA or TWAP bot's details, with the bot's values in columns. */
export const PlanHeader = ({ title, help, columns }: PlanHeaderProps) => {
  const { text, textSoft } = useColours();
  return (
    <View style={styles.header}>
      <View style={styles.line}>
        <Text style={[styles.title, { color: text }]}>{title}</Text>
        <Pressable
          role="button"
          aria-label={help.name}
          hitSlop={12}
          onPress={() => openOutside(help.address)}
        >
          <Image source={helpIcon} style={[styles.icon, { tintColor: textSoft }]} />
        </Pressable>
      </View>
      <View style={styles.columns}>
        {columns.map((figures) => (
          <View key={figures[0]?.title} style={styles.column}>
            {figures.map(({ title: name, value, color = text }) =>
              OrderDetailTools.renderDetailParamItem(name, value, textSoft, color),
            )}
          </View>
        ))}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  header: { paddingHorizontal: 12, paddingTop: 16 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6, marginBottom: 14 },
  title: { fontSize: 15, lineHeight: 20, fontWeight: 'bold' },
  icon: { width: 18, height: 18 },
  columns: { flexDirection: 'row', gap: 10 },
  column: { flex: 1, gap: 8 },
});
