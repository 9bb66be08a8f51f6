import type { DevicePermission, PermissionStatus, Permissions as Service } from 'react-native';

/**
 * The permissions that tests have set, for instance to refused. Browsers ask for permissions by
 * themselves when they are first needed.
 */
export const permissions = new Map<DevicePermission, PermissionStatus>();

const read = async (permission: DevicePermission) => permissions.get(permission) ?? 'granted';

export const Permissions: Service = { check: read, request: read };
