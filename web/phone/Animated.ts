import { Animated as WebAnimated } from 'react-native-web';

/**
 * react-native-web runs a spring until it is within a thousandth of a point. A pager only reports
 * its new page then, most of a second after the page has visibly stopped. Here a spring ends at a
 * fraction of its distance that nobody can see.
 */
const REST_FRACTION = 1 / 100;

const spring: typeof WebAnimated.spring = (value, config) => {
  // The JSON of an animated value is its current number; for other values there is no distance to
  // measure.
  const distance = Math.abs(Number(config.toValue) - Number(JSON.stringify(value)));
  if (!distance) return WebAnimated.spring(value, config);
  const rest = distance * REST_FRACTION;
  return WebAnimated.spring(value, {
    restDisplacementThreshold: rest,
    restSpeedThreshold: rest * 20,
    ...config,
  });
};

export const Animated = { ...WebAnimated, spring };
