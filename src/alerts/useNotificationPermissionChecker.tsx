/*
 * Asks for the notification permission when the screen mounts and presents an explaining sheet for
 * a status other than 'granted'. Unmounting ends the subscription, so a late answer doesn't open
 * the sheet over another page.
 */
import { useStr } from '@kestrelvane/ui_base';
import { useEffect, useEffectEvent } from 'react';
import { requestNotificationPermission } from '../device/permissions';
import { useAppSheet } from '../navigation/AppSheet';
import { PermissionSheetView } from '../widgets/PermissionSheetView';

/**
 * Alerts are useless while the phone blocks notifications: shows a hint each time the screen opens.
 */
export function useNotificationPermissionChecker(): void {
  const str = useStr();
  const sheet = useAppSheet();

  // The effect event reads the current texts without being a dependency, so a new language doesn't
  // ask for the permission again.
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
