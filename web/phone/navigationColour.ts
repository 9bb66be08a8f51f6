import { processColor } from 'react-native-web';

type Channels = readonly [red: number, green: number, blue: number, alpha: number];

const BLACK: Channels = [0, 0, 0, 1];

const channelsOf = (colour: string): Channels => {
  const value = Number(processColor(colour) ?? 0xff000000);
  const byte = (index: number) => (value >>> (8 * index)) & 255;
  return [byte(2), byte(1), byte(0), byte(3) / 255];
};

const mixed = (from: Channels, to: Channels, fraction: number): Channels => {
  const at = (channel: 0 | 1 | 2 | 3) => from[channel] + (to[channel] - from[channel]) * fraction;
  return [at(0), at(1), at(2), at(3)];
};

/** A colour with the functions that React Navigation's bars use. */
class Colour {
  constructor(readonly channels: Channels) {}

  alpha(alpha: number): Colour {
    const [red, green, blue] = this.channels;
    return new Colour([red, green, blue, alpha]);
  }
  fade(fraction: number): Colour {
    return this.alpha(this.channels[3] * (1 - fraction));
  }
  darken(fraction: number): Colour {
    const [, , , alpha] = this.channels;
    return new Colour(mixed(this.channels, BLACK, fraction)).alpha(alpha);
  }
  mix(other: Colour, fraction = 0.5): Colour {
    return new Colour(mixed(this.channels, other.channels, fraction));
  }
  isDark(): boolean {
    const [red, green, blue] = this.channels;
    return 0.299 * red + 0.587 * green + 0.114 * blue < 128;
  }
  isLight(): boolean {
    return !this.isDark();
  }
  rgb(): Colour {
    return this;
  }
  hex(): string {
    return this.string();
  }
  string(): string {
    const [red, green, blue, alpha] = this.channels;
    return `rgba(${Math.round(red)}, ${Math.round(green)}, ${Math.round(blue)}, ${alpha})`;
  }
}

/**
 * Replaces the colour library of React Navigation's bars. They only use it for colours that the app
 * doesn't set, and it would be larger than the bars themselves.
 */
export default (colour: string) => new Colour(channelsOf(colour));
