import { useStr } from '@kestrelvane/ui_base';
import { Linking } from 'react-native';
import { BottomSheetView } from '../navigation/BottomSheetView';

/**
 * The content of a sheet that appears after the user has permanently denied a permission. Its
 * button opens the system settings.
 */
export const PermissionSheetView = ({ content }: { content: string }) => {
  const str = useStr();
  return (
    <BottomSheetView
      title={str('permission_blocked_tip_title')}
      content={content}
      contentTextAlignCenter
      cancelButtonText={str('button_cancel')}
      okButtonText={str('button_continue')}
      onOk={() => Linking.openSettings()}
    />
  );
};
