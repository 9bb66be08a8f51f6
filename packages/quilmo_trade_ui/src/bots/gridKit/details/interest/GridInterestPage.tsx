/*
 * Shows the interest charged for the loan of a bot as an endless list, below a header with the
 * loan's movements and the total. The hook useLoanRecords supplies everything: the charges become
 * rows, and the summary fills the header and gives the loan amount that each row's percentage is
 * based on. Reaching the end of the list asks the same hook for the next page.
 */
import { NumberCommonUtils, SafeDecimal, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useColours, useDateFormatter, useStr } from '@kestrelvane/ui_base';
import { FlatList, StyleSheet, View } from 'react-native';
import { StoreLoadingView } from '../../../../kit/feedback/StoreLoadingView';
import { isQuilmoProduct } from '../../../../kit/host/isQuilmoProduct';
import { Constants } from '../../../../kit/text/Constants';
import { PText } from '../../../../kit/text/PText';
import { thousandthsNumber } from './thousandthsNumber';
import { type LoanRecord, type LoanRecordPage, useLoanRecords } from './useLoanRecords';

const { toNormalPrice } = NumberCommonUtils;

/** Interest is always shown as a negative amount, whatever sign the service sends. */
const cost = (value: number | string) => toNormalPrice(new SafeDecimal(value).abs().neg());

/**
 * Number('') is 0, so empty text has to be ruled out separately, or a missing total would look
 * like a total of zero. A real 0 passes.
 */
const isNumber = (value: number | string | undefined): value is number | string =>
  value !== undefined && value !== '' && !Number.isNaN(Number(value));

/**
 * The colour applies to the value alone; without one, the value gets the normal text colour.
 */
interface RowProps {
  title: string;
  value: string;
  colour?: string;
}

const Row = ({ title, value, colour }: RowProps) => {
  const { surface, text, textSoft } = useColours();
  return (
    <View style={[styles.row, { backgroundColor: surface }]}>
      <PText style={[styles.text, { color: textSoft }]}>{title}</PText>
      <PText style={[styles.text, styles.value, { color: colour ?? text }]}>{value}</PText>
    </View>
  );
};

/**
 * The summary is the page loaded last, and it is undefined until the first one arrives. The total
 * and the borrowed amount then read "--".
 */
const RenderTotalHeader = ({ summary }: { summary?: LoanRecordPage }) => {
  const $st = useStr();
  const dateFormatter = useDateFormatter();
  const { rise, fall } = useColours();
  const { total_interest: total, coin = '', borrow, repay } = summary ?? {};
  // The caller sets the sign beforehand: a repayment is made negative and keeps its minus, while a
  // loan is made positive and gets a plus from thousandthsNumber.
  const principal = (value: number | string, name: string) =>
    `${thousandthsNumber(toNormalPrice(value))} ${name.toUpperCase()}`;
  // The loan's movements appear only in the product that isQuilmoProduct tests for, the total in
  // all. The repayment row is left out until there is a repayment, whereas the borrowing row stays
  // and shows "--" for missing data.
  return (
    <View style={styles.header}>
      {isQuilmoProduct() && (
        <View style={styles.movements}>
          {repay && (
            <Row
              title={`${$st('interest_returned_title')} ${dateFormatter.year_minute(repay.timestamp)}`}
              value={principal(new SafeDecimal(repay.principal).abs().neg().toFixed(), repay.coin)}
              colour={fall}
            />
          )}
          <Row
            title={`${$st('interest_borrowed_title')} ${borrow ? dateFormatter.year_minute(borrow.timestamp) : '--'}`}
            value={
              borrow
                ? principal(new SafeDecimal(borrow.principal).abs().toFixed(), borrow.coin)
                : '--'
            }
            colour={rise}
          />
        </View>
      )}
      <Row
        title={$st('interest_total_title')}
        value={isNumber(total) ? `${cost(total)} ${coin.toUpperCase()}` : '--'}
        colour={fall}
      />
    </View>
  );
};

interface RenderItemViewProps {
  item: LoanRecord;
  loan_amount?: number | string;
}

const RenderItemView = ({ item, loan_amount }: RenderItemViewProps) => {
  const dateFormatter = useDateFormatter();
  const { fall } = useColours();
  const { interest, coin, timestamp } = item;
  // The share of the loan that this charge makes up, without a sign because the amount beside it
  // has the minus. Interest of 0.0123 on a loan of 1000 is 0.00123 percent, shown as 0.0012%. A
  // missing or zero loan amount gives "--", which also avoids a division by zero.
  const rate = Number(loan_amount)
    ? `${SafeDecimal.div(interest, loan_amount).abs().mul(100).toSignificantDigits(2).toFixed()}%`
    : '--';
  return (
    <Row
      title={dateFormatter.month_minute(timestamp)}
      value={`${cost(interest)} ${coin.toUpperCase()} (${rate})`}
      colour={fall}
    />
  );
};

interface GridInterestPageProps {
  orderId?: string;
  exchangeDataProviderApi?: TradeAPIImpl;
}

export const GridInterestPage = ({ orderId, exchangeDataProviderApi }: GridInterestPageProps) => {
  const $st = useStr();
  const { ground, textSoft } = useColours();
  // Both arguments may still be undefined; the hook requests nothing until it has the two of them.
  const { charges, summary, isLoading, loadMore } = useLoanRecords(
    exchangeDataProviderApi,
    orderId,
  );
  // The records have no id, so rows are keyed by position. The text for an empty list waits until
  // loading has ended, so that it isn't shown before the first answer. The threshold asks for more
  // once the end is within a tenth of the visible height.
  return (
    <FlatList
      data={charges}
      keyExtractor={(_, index) => String(index)}
      renderItem={({ item }) => <RenderItemView item={item} loan_amount={summary?.loan_amount} />}
      ListHeaderComponent={<RenderTotalHeader summary={summary} />}
      ListEmptyComponent={
        isLoading ? null : (
          <PText style={[styles.text, styles.empty, { color: textSoft }]}>
            {$st('interest_empty')}
          </PText>
        )
      }
      ListFooterComponent={isLoading ? <StoreLoadingView style={styles.footer} /> : null}
      onEndReached={loadMore}
      onEndReachedThreshold={0.1}
      contentContainerStyle={styles.list}
      style={{ backgroundColor: ground }}
    />
  );
};

const styles = StyleSheet.create({
  list: { padding: 12, paddingBottom: Constants.bottomOffset },
  header: { marginBottom: 12 },
  movements: { marginBottom: 20 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 48,
    paddingHorizontal: 14,
  },
  text: { fontSize: 13, lineHeight: 18 },
  value: { flexShrink: 1, fontWeight: Constants.bold, textAlign: 'right' },
  empty: { marginTop: 20, textAlign: 'center' },
  footer: { paddingVertical: 14 },
});
