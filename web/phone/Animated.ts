import { Animated as WebAnimated } from 'react-native-web';

/**
 * A spring ends when only this fraction of its distance is left, which nobody can see.
 * react-native-web runs it until it is within a thousandth of a point: a pager would report its new
 * page most of a second after the page has visibly stopped.
 */
const REST_FRACTION = 1 / 100;

const spring: typeof WebAnimated.spring = (value, config) => {
  // Measures how far the spring has to move. The JSON of an animated value is its current number;
  // for other values there is no distance to measure.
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
