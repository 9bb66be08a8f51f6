import { useStr } from '@kestrelvane/ui_base';
import { Linking } from 'react-native';
import { BottomSheetView } from '../navigation/BottomSheetView';

/** What the app's sheet says when the user has refused a permission for good. */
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
