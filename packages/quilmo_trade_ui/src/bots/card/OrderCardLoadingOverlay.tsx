/*
 * Covers a card with a spinner and an optional title below it while something is in progress.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { CircleSpinner } from '../../kit/feedback/CircleSpinner';
import { Constants } from '../../kit/text/Constants';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { OverlayView } from '../../kit/widgets/OverlayView';

export const OrderCardLoadingOverlay = memo(function OrderCardLoadingOverlay({
  title,
}: {
  /**
   * Without a title, the spinner is still shown.
   */
  title?: string;
}) {
  // The theme sets only the spinner's colour; the title is white in every theme.
  const theme = useTheme();
  return (
    <OverlayView>
      <CircleSpinner size={40} color={theme.colorLoading} />
      <OrderCardText fontSize={15} color="#FFFFFF" style={styles.title}>
        {title}
      </OrderCardText>
    </OverlayView>
  );
});

const styles = StyleSheet.create({
  title: { marginTop: 20, fontWeight: Constants.bold },
});
