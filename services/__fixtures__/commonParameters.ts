/** The query parameters that every call must have. They name a device and its locale. */
export const commonParameters =
  'device_id=d1&app_ver=10000&os=android&os_api=30&tz_name=&sys_lang=en&sys_region=US&brand=B&model=M';
