/**
 * Holds the texts of the test in four languages and the one answer key they share. Each question
 * is a tuple whose first string is the question and whose other three are the answers, so answer
 * index 0 is the second string. The key is applied by position alone, which means that questions
 * and answers must stand in the same order in each language.
 */
type Question = readonly [question: string, ...answers: [string, string, string]];

/** The index of each question's right answer, the same in all languages. */
export const RIGHT_ANSWERS = [1, 0, 2, 1] as const;

/**
 * The fixed length makes a translation with a missing question a type error. A fifth question
 * would also need a fifth entry in `RIGHT_ANSWERS`, or the model would take answer 0 as the right
 * one.
 */
type Questions = readonly [Question, Question, Question, Question];

/**
 * For the first question the key holds 1, which is the second answer: 3 times 2% is about 6%.
 */
const en: Questions = [
  [
    'A coin rises by 2% in a day. What does its 3x long token do?',
    'It rises by about 2%',
    'It rises by about 6%',
    'It stays where it is',
  ],
  [
    'How does a leveraged token keep its leverage?',
    'Its futures positions are adjusted again and again',
    'Its holders add margin when they are asked to',
    'It borrows coins from other users',
  ],
  [
    'A price goes up and down for weeks and ends where it began. What about the leveraged token?',
    'It is worth what it was at the beginning',
    'It has gained with every move',
    'It may have lost a large part of its worth',
  ],
  [
    'What are leveraged tokens made for?',
    'To be held for years',
    'To be traded for a short time while a trend is clear',
    'To earn interest without any risk',
  ],
];

/**
 * Swapping two answers here would make the key point to the wrong one, and the types would not
 * notice.
 */
const zhCN: Questions = [
  ['某币种一天上涨 2%，其 3 倍做多杠杆代币会怎样？', '上涨约 2%', '上涨约 6%', '保持不变'],
  [
    '杠杆代币如何维持其杠杆倍数？',
    '不断调整所持有的合约仓位',
    '持有人按要求追加保证金',
    '向其他用户借币',
  ],
  [
    '价格反复涨跌数周后回到原点，杠杆代币会怎样？',
    '净值与最初相同',
    '每次波动都会获利',
    '净值可能已大幅损失',
  ],
  ['杠杆代币适合什么用途？', '长期持有数年', '在趋势明确时短期交易', '无风险地赚取利息'],
];

/**
 * Differs from `zhCN` in some words as well as in characters, such as 使用者 for 用户, so a change
 * there has to be carried over by hand.
 */
const zhTW: Questions = [
  ['某幣種一天上漲 2%，其 3 倍做多槓桿代幣會怎樣？', '上漲約 2%', '上漲約 6%', '保持不變'],
  [
    '槓桿代幣如何維持其槓桿倍數？',
    '不斷調整所持有的合約倉位',
    '持有人按要求追加保證金',
    '向其他使用者借幣',
  ],
  [
    '價格反覆漲跌數週後回到原點，槓桿代幣會怎樣？',
    '淨值與最初相同',
    '每次波動都會獲利',
    '淨值可能已大幅損失',
  ],
  ['槓桿代幣適合什麼用途？', '長期持有數年', '在趨勢明確時短期交易', '無風險地賺取利息'],
];

const ko: Questions = [
  [
    '코인이 하루에 2% 상승했습니다. 3배 롱 레버리지 토큰은 어떻게 될까요?',
    '약 2% 상승합니다',
    '약 6% 상승합니다',
    '변하지 않습니다',
  ],
  [
    '레버리지 토큰은 어떻게 레버리지 배율을 유지하나요?',
    '보유한 선물 포지션을 계속 조정합니다',
    '보유자가 요청에 따라 증거금을 추가합니다',
    '다른 사용자에게서 코인을 빌립니다',
  ],
  [
    '가격이 몇 주 동안 오르내리다 처음 가격으로 돌아왔습니다. 레버리지 토큰은 어떻게 될까요?',
    '처음과 같은 가치입니다',
    '움직일 때마다 이익을 얻었습니다',
    '가치를 크게 잃었을 수 있습니다',
  ],
  [
    '레버리지 토큰은 무엇에 적합한가요?',
    '몇 년간의 장기 보유',
    '추세가 뚜렷할 때의 단기 거래',
    '위험 없이 이자 얻기',
  ],
];

/** The questions by locale. Other locales use the English questions. */
export const examQuestions: Readonly<Partial<Record<string, Questions>>> & { en: Questions } = {
  en,
  'zh-CN': zhCN,
  'zh-TW': zhTW,
  ko,
};
