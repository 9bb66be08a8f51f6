/** The file from which the app takes its promotions. */
export const seedPromotions = {
  version: 1,
  active: {},
  watchlist_top_bar: {
    default: {
      id: 'grid-guide',
      title: 'Markets move sideways? See how a grid bot earns from it',
      url: 'https://www.kestrelvane.example/guide/grid',
      icon: { name: 'guide', width: 20, height: 20 },
    },
  },
};
