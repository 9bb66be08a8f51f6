/**
 * Builds the guide entry for one language of the promotions: only the title differs, while the id,
 * link and icon are shared, so a change to them here reaches the default and each translation at
 * once.
 */
const gridGuide = (title: string) => ({
  id: 'grid-guide',
  title,
  url: 'https://www.kestrelvane.example/guide/grid',
  icon: { name: 'guide', width: 20, height: 20 },
});

/** The content of the file from which the app reads its promotions. */
export const seedPromotions = {
  version: 1,
  active: {},
  watchlist_top_bar: {
    default: gridGuide('Sideways market? How grid bots earn'),
    'zh-CN': gridGuide('震荡行情怎么赚？看网格机器人'),
    'zh-TW': gridGuide('盤整行情怎麼賺？看網格機器人'),
    ja: gridGuide('レンジ相場で活きるグリッドボット'),
    ko: gridGuide('횡보장에서도 수익 내는 그리드 봇'),
    de: gridGuide('Seitwärtsmarkt? Grid-Bots verdienen'),
    it: gridGuide('Mercato laterale? Prova i bot a griglia'),
    id: gridGuide('Pasar datar? Begini cara kerja bot grid'),
    vi: gridGuide('Thị trường đi ngang? Thử bot lưới'),
  },
};
