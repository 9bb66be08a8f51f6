import { Animated as WebAnimated } from 'react-native-web';

/**
 * The toolkit lets a spring run on until it rests within a thousandth of a point. A pager names its
 * new page only then, most of a second after the page has come to stand. Here a spring ends within
 * a share of its way that no eye sees.
 */
const REST_FRACTION = 1 / 100;

const spring: typeof WebAnimated.spring = (value, config) => {
  // The text of an animated value is its present number; others have none to measure a way from.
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
