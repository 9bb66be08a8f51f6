import type { AppMessageId } from './en';

/** The app's texts in Vietnamese. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const vi: Partial<Record<AppMessageId, string>> = {
  // page titles
  trade_page_import: 'Nhập API',
  'money_flow.monitor': 'Theo dõi lệnh lớn (24h)',

  // the app's name
  app_name: 'Kestrelvane',

  // coin categories
  'category.dex': 'DEX',
  'category.stable_currency': 'Tiền ổn định',
  'category.social': 'Mạng xã hội',
  'category.iot': 'IoT',
  'category.storage': 'Lưu trữ',
  'category.lightning_network': 'Lightning Network',
  'category.privacy': 'Coin ẩn danh',
  'category.games': 'Trò chơi',
  'category.dapp': 'Nền tảng DApp',
  'category.exchange_token': 'Token sàn',
  'category.ifo': 'IFO',
  'category.dag': 'DAG',
  'category.payment': 'Thanh toán',
  'category.market_prediction': 'Dự đoán thị trường',

  // units of large figures: only Chinese has them
  unit_yi: '',
  unit_wan: '',

  // about and contact
  'about.version': 'Phiên bản {version}',
  'about.special_thanks': 'Lời cảm ơn đặc biệt',

  // API Key chooser
  trade_page_balance: 'Số dư:',

  // profile
  network_error: 'Lỗi mạng',

  // watchlist and top lists
  'list_header.top_gainers': 'Tăng mạnh nhất',
  'list_header.top_losers': 'Giảm mạnh nhất',
  'list_header.top_volume': 'Khối lượng lớn nhất',
  'list_header.turnover_rate': 'Tỷ lệ luân chuyển',
  'list_header.coin': 'COIN',
  'pedia.rank': 'Xếp hạng',
  'list_header.cap': 'Vốn hóa',
  'list_header.volume': 'Khối lượng',
  'list_header.change': 'Biến động',
  no_more_data: 'Không còn dữ liệu',

  // coin page: money flow
  'list_header.time': 'Thời gian',
  'list_header.quantity': 'Số lượng',
  'list_header.price': 'Giá',

  // coin page: encyclopedia
  'pedia.basic_overview': 'TỔNG QUAN',
  'pedia.introduction': 'GIỚI THIỆU',
  'pedia.ico_info': 'Thông tin ICO',
  'pedia.team_info': 'Thông tin đội ngũ',
  'pedia.social': 'Mạng xã hội & trang web',
  'pedia.full_name': 'Tên đầy đủ',
  'pedia.circulate': 'Lượng lưu hành',
  'pedia.coin_cap': 'Vốn hóa',
  'pedia.vol_24h': 'KL 24h',
  'pedia.supply': 'Tổng cung',
  'pedia.cap_proportion': 'Tỷ trọng toàn thị trường',
  'pedia.turnover_rate': 'Tỷ lệ luân chuyển',
  'pedia.circulation_rate': 'Tỷ lệ lưu hành',
  'pedia.ico_date': 'Ngày ICO',
  'pedia.ico_price': 'Giá ICO',
  'pedia.ico_country': 'Quốc gia ICO',
  'pedia.raised': 'Vốn huy động',
  'pedia.distribution': 'Phân bổ vốn',
  'pedia.team': 'Đội ngũ',
  'pedia.ico': 'ICO',
  'pedia.foundation': 'Quỹ nền tảng',
  'pedia.incentive': 'Airdrop và tiền thưởng',
  'pedia.mining': 'Khai thác',
  'pedia.other': 'Khác',
  'pedia.community': 'Cộng đồng',
  'pedia.related': 'Trang web liên quan',
  'pedia.official_website': 'Trang web chính thức',
  'pedia.whitepaper': 'Whitepaper',
  'pedia.block_website': 'Trình khám phá khối',
  'pedia.empty_hint': 'Đang biên soạn',
  'category.description_unfold': 'XEM THÊM',
  'category.description_fold': 'FOLD',
  tessellon_not_support: 'Tessellon chưa có thông tin về coin này. Bạn có thể yêu cầu bằng biểu tượng báo cáo ở góc trên bên phải.',

  // API Key import
  apikey_import_success: 'Nhập thành công',

  // order types and states
  order_status_canceled: 'Đã hủy',
  order_status_traded: 'Đã hoàn tất',

  // deleting and recovering a stopped bot
  loading_more_data: 'Đang tải dữ liệu...',

  // stop limit cards
  trade_page_quantity_placeholder: 'Số lượng',

  // grid details: fee rate
  miner_dialog_dismiss: 'Đã hiểu',

  // grid details: transactions
  trade_page_price_placeholder: 'Giá',
};

export default vi;
