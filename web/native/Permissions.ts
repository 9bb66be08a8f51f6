import type { DevicePermission, PermissionStatus, Permissions as Service } from 'react-native';

/** Browsers ask by themselves, when something first needs a permission. Tests refuse some here. */
export const permissions = new Map<DevicePermission, PermissionStatus>();

const read = async (permission: DevicePermission) => permissions.get(permission) ?? 'granted';

export const Permissions: Service = { check: read, request: read };
