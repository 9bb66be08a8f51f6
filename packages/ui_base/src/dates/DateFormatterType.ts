/** The order of day, month and year that the user chose. */
export enum DateFormatterType {
  ymd = 0,
  mdy = 1,
  dmy = 2,
}
