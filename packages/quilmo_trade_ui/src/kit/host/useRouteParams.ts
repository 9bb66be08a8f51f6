import { useRoute } from '@react-navigation/native';

/** The current route's parameters, of which any may be missing. */
export const useRouteParams = <Params extends object>(): Partial<Params> => {
  const { params } = useRoute();
  return (params ?? {}) as Partial<Params>;
};
