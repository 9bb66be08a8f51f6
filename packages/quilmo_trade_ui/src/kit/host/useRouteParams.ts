import { useRoute } from '@react-navigation/native';

/**
 * The parameters that the calling screen was opened with. They may come from a push message or
 * from a screen that gives only some of them, so each one may be missing.
 */
export const useRouteParams = <Params extends object>(): Partial<Params> => {
  const { params } = useRoute();
  return (params ?? {}) as Partial<Params>;
};
