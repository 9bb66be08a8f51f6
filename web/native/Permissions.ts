import type { DevicePermission, PermissionStatus, Permissions as Service } from 'react-native';

/**
 * The permissions that tests have granted or blocked. All others are granted here: browsers ask the
 * user by themselves when a permission is first needed.
 */
export const permissions = new Map<DevicePermission, PermissionStatus>();

const read = async (permission: DevicePermission) => permissions.get(permission) ?? 'granted';

export const Permissions: Service = { check: read, request: read };
