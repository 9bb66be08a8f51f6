import { useStr } from '@kestrelvane/ui_base';
import { useEffect, useEffectEvent } from 'react';
import { requestNotificationPermission } from '../device/permissions';
import { useAppSheet } from '../navigation/AppSheet';
import { PermissionSheetView } from '../widgets/PermissionSheetView';

/** An alert that the phone may not show helps nobody: says so each time the screen is opened. */
export function useNotificationPermissionChecker(): void {
  const str = useStr();
  const sheet = useAppSheet();

  const explain = useEffectEvent(() =>
    sheet.present(
      <PermissionSheetView content={str('permission_blocked_tip_content_notification')} />,
    ),
  );

  useEffect(() => {
    const subscription = requestNotificationPermission().subscribe({
      next: (status) => {
        if (status !== 'granted') explain();
      },
      error: (failure: unknown) => console.error('notification permission', failure),
    });
    return () => subscription.unsubscribe();
  }, []);
}
