type HeightOfSection = (section: number) => number;

interface SectionGeometry<Item> {
  getItemHeight?: (item: Item, section: number, index: number) => number;
  getSeparatorHeight?: (section: number, index: number) => number;
  getSectionHeaderHeight?: HeightOfSection;
  /** The height of a section's footer. Only sections without rows have one. */
  getSectionFooterHeight?: HeightOfSection;
  listHeaderHeight?: number;
  listFooterHeight?: number;
}

interface ItemLayout {
  index: number;
  length: number;
  offset: number;
}

interface Section<Item> {
  readonly data: readonly Item[];
}

/** The heights of a list's elements from its top to its bottom. */
function* heightsOf<Item>(
  geometry: SectionGeometry<Item>,
  sections: readonly Section<Item>[],
): Generator<number> {
  const { getItemHeight, getSeparatorHeight, getSectionHeaderHeight } = geometry;
  yield geometry.listHeaderHeight ?? 0;
  for (const [section, { data }] of sections.entries()) {
    yield getSectionHeaderHeight?.(section) ?? 0;
    for (const [index, item] of data.entries()) {
      const separator = index < data.length - 1 ? getSeparatorHeight?.(section, index) : 0;
      yield (getItemHeight?.(item, section, index) ?? 0) + (separator ?? 0);
    }
    if (data.length === 0) yield geometry.getSectionFooterHeight?.(section) ?? 0;
  }
  yield geometry.listFooterHeight ?? 0;
}

/**
 * Creates the `getItemLayout` of a section list whose heights are known, so that the list needn't
 * measure its rows. Position 0 is the list's header, 1 the first section's header.
 */
export function getSectionItemLayout<Item>(geometry: SectionGeometry<Item>) {
  return (sections: readonly Section<Item>[] | null, position: number): ItemLayout => {
    let offset = 0;
    let length = 0;
    let index = -1;
    for (const height of heightsOf(geometry, sections ?? [])) {
      offset += length;
      length = height;
      index += 1;
      if (index === position) break;
    }
    return { index: position, length, offset };
  };
}
