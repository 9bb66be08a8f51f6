/*
 * Shows samples of the UI library's sheets, each opened by a button. A press either presents an
 * element through the shared `sheet` object or calls a helper such as `SelectorSheet`, whose
 * result goes to `ask` under a short label. Plain events, such as a closed page, go to `log`
 * instead. `ask`, `log` and the `answers` displayed at the top come from one `useAnswers` call, so
 * results of different samples end up in the same place.
 */
import {
  CheckItemSheet,
  CloseSheetButton,
  CommonAlertSheet,
  commonAlertShowObserve,
  LabelInput2,
  PButton,
  PText,
  SelectorSheet,
  SheetContentWrap,
  SheetTitle,
  StackBottomSheetType,
  useAppSheet,
} from '@kestrelvane/quilmo_trade_ui';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Answers, useAnswers } from '../Answers';
import { Specimen, Specimens } from '../Specimens';
import { verifyCodeItems } from './CheckItemParts';

const { custom } = StackBottomSheetType;

export const SheetParts = () => {
  const theme = useTheme();
  const $st = useStr();
  const sheet = useAppSheet();
  const { answers, ask, log } = useAnswers();

  // A function, so that a new selector opens with each press. The 5% of the visible texts is the
  // fraction 5 / 100 in the keys, and the last argument, '0.05', equals the key of the first item.
  // Keep the texts, the key and this argument in step when changing the value.
  const select = () =>
    SelectorSheet(
      sheet,
      $st('trading_bot_advanced_slippage_title'),
      $st('grid_create_order_big_invest_change_slippage_tip', { value: '5%' }),
      [
        { name: $st('yes_please_set_as', { value: '5%' }), key: '0.05' },
        { name: $st('no_keep_no_control'), key: 'no' },
      ],
      '0.05',
    );
  // Shared by two samples: `commonAlertShowObserve` takes the whole object, while
  // `CommonAlertSheet` gets the title and content as separate arguments.
  const question = {
    theme,
    $st,
    title: $st('cancel_order_title'),
    content: $st('cancel_order_desc'),
  };

  // Presented by two buttons. Cancel dismisses the sheets, but confirm doesn't call `dismissAll`:
  // it asks the question while this page is still presented, to show an alert above a sheet.
  const page = (
    <SheetContentWrap
      title={$st('title_notice')}
      content={$st('trade_notice_of_first_open_future_grid')}
      cancelButton={$st('button_cancel')}
      confirmButton="Ask above"
      onCancel={sheet.dismissAll}
      onConfirm={() => ask('above', commonAlertShowObserve(question))}
    />
  );

  return (
    <Specimens>
      <Answers answers={answers} />
      <Specimen name="SelectorSheet">
        <PButton text="Select" onPress={() => ask('selected', select())} />
        <PButton
          text="Select, then more"
          style={styles.next}
          onPress={() => {
            // The result isn't awaited here, so the timer below starts with the press and not with
            // the user's answer.
            ask('selected', select());
            // Presents the page 800 ms after the press in either case. After an answer at 300 ms,
            // the page follows 500 ms later; if the user takes 2 seconds, it is presented while
            // the selector still waits for an answer.
            setTimeout(
              () => sheet.present(custom, page, ['50%'], {}, () => log('page closed')),
              800,
            );
          }}
        />
      </Specimen>
      <Specimen name="SheetContentWrap">
        <PButton
          text="Page"
          onPress={() => sheet.present(custom, page, ['50%'], {}, () => log('page closed'))}
        />
      </Specimen>
      <Specimen name="SheetContentWrap with fields">
        <PButton
          text="Form"
          onPress={() =>
            sheet.present(
              custom,
              <SheetContentWrap
                title="Take profit"
                content={
                  <View style={styles.fields}>
                    {['First', 'Second', 'Third', 'Fourth'].map((level) => (
                      <LabelInput2 key={level} label={`${level} price`} />
                    ))}
                  </View>
                }
                confirmButton={$st('button_confirm')}
                onConfirm={sheet.dismissAll}
              />,
              [480],
            )
          }
        />
      </Specimen>
      <Specimen name="SheetContentWrap with a long button">
        <PButton
          text="Notice"
          onPress={() =>
            sheet.present(
              custom,
              <SheetContentWrap
                title={$st('order_canceled_by_leveraged_merge_title')}
                content={$st('order_canceled_by_leveraged_merge_desc')}
                cancelButton={$st('button_cancel')}
                confirmButton="View the announcement"
                onCancel={sheet.dismissAll}
                onConfirm={sheet.dismissAll}
              />,
              ['50%'],
            )
          }
        />
      </Specimen>
      <Specimen name="CommonAlertSheet">
        <PButton
          text="Ask"
          onPress={() =>
            ask(
              'asked',
              CommonAlertSheet(sheet, question.title, question.content, $st, theme, '', '', [
                '50%',
              ]),
            )
          }
        />
      </Specimen>
      <Specimen name="CheckItemSheet">
        <PButton
          text="Choices"
          onPress={() =>
            sheet.present(
              custom,
              <CheckItemSheet
                title={$st('title_can_not_receive_code')}
                content={$st('content_can_not_receive_code')}
                checkedId={0}
                itemList={verifyCodeItems}
                onCheck={({ title }) => {
                  log(title);
                  // Nothing else in this handler ends the sheet, so a choice has to dismiss it
                  // itself, just as `onClose` does without a choice.
                  sheet.dismissAll();
                }}
                onClose={sheet.dismissAll}
              />,
              ['60%'],
            )
          }
        />
      </Specimen>
      <Specimen name="SheetTitle and CloseSheetButton">
        <PButton
          text="Bare"
          onPress={() =>
            sheet.present(
              custom,
              <View style={styles.bare}>
                <SheetTitle title="A sheet of one's own" />
                <PText style={{ color: theme.colorText }}>
                  Its height is that of the sheet before
                </PText>
                <CloseSheetButton />
              </View>,
            )
          }
        />
      </Specimen>
    </Specimens>
  );
};

/**
 * The four fields of the form have three gaps of 18 and a padding of 18 above the first: 3 * 18 +
 * 18 = 72 of the sheet's 480 are spacing. Count this in when adding a field, since that sheet gets
 * a fixed size and not a percentage.
 */
const styles = StyleSheet.create({
  next: { marginTop: 10 },
  fields: { gap: 18, paddingTop: 18 },
  bare: { alignItems: 'center', gap: 20 },
});
