/*
 * Tests the UI components by themselves, on a page that shows the part named in `open`. For sheets
 * and dialogs, the page keeps a growing list of answers, so what a test expects depends on the
 * steps before it, and some patterns look just at the end of the list. Number fields are compared
 * with the value that the form has received. Other tests measure boxes or ask the browser which
 * element lies at a point, and the one for the stop-limit form also reads the created bots through
 * `local`.
 */
import { expect, test } from 'vitest';
import type { Phone } from './kestrelvane';
import { useKitPage } from './kitPage';
import { dragBy, expectFullyVisible, withKeyboard } from './touch';

const { open, local } = useKitPage();

/**
 * Returns what the user has answered in sheets and dialogs so far. The test page lists these
 * answers.
 */
const readAnswers = ({ page }: Phone) => page.getByTestId('answers').textContent();
/**
 * The exact name matters: "Select" would otherwise match "Select, then more" too.
 */
const press = ({ page }: Phone, name: string) =>
  page.getByRole('button', { name, exact: true }).tap();
const dragAway = ({ page }: Phone, heading: string) =>
  dragBy(page.getByRole('heading', { name: heading }), { x: 0, y: 350 });

/**
 * Waits until the text has left the document, so a sheet that is still closing counts as present.
 */
const waitForRemoval = ({ page }: Phone, text: string) =>
  page.getByText(text).waitFor({ state: 'detached' });

const dialogTitle = 'Confirmation for cancelling the Grid Trading order';

test('a number field passes on the number that it shows, however it is entered', async () => {
  const { page } = await open('inputs');
  // Empties the field, enters something, and waits until the form reports the same text as the
  // field shows. If the two differ, the wait times out. The returned text is what the field made
  // of the input.
  const enter = async (label: string, write: () => Promise<void>) => {
    const field = page.getByLabel(label);
    await field.tap();
    await field.fill('');
    await write();
    const shown = await field.inputValue();
    await page.getByText(`the form has "${shown}"`).waitFor();
    return shown;
  };
  const type = (text: string) => () => page.keyboard.type(text);
  // `insertText` puts in the whole text at once, without key presses, as pasting does. `type`
  // sends one key after another.
  const paste = (text: string) => () => page.keyboard.insertText(text);

  expect(await enter('Amount', type('1,5'))).toBe('1.5');
  expect(await enter('Amount', type('.5'))).toBe('0.5');
  // The minus sign and the letter are dropped, and the digits after the fourth decimal are cut
  // off, not rounded: 12.34567 becomes 12.3456.
  expect(await enter('Amount', type('-12.34567x'))).toBe('12.3456');
  expect(await enter('Amount', paste('1,234.5'))).toBe('1234.5');
  // The last mark is the decimal one, so "1.234,5" and "1,234.5" mean the same number.
  expect(await enter('Amount', paste(' 1.234,5 BTC'))).toBe('1234.5');
  // The digits in "C98" belong to a name and are skipped. 9.5E-03 is written out as 0.0095.
  expect(await enter('Amount', paste('C98 9.5E-03'))).toBe('0.0095');
  // Converted to a JavaScript number and back, these 300 digits would turn into a short text with
  // an exponent.
  expect(await enter('Amount', paste('7'.repeat(300)))).toBe('7'.repeat(300));
  expect(await enter('Offset', type('-0,25'))).toBe('-0.25');

  // Digits that are typed in the middle of a number must stay there.
  const correct = async () => {
    await page.keyboard.type('12.3456');
    // Three steps back from the end of "12.3456" put the cursor after "12.3". Typing 78 there
    // gives 12.378456, which is cut to 12.3784.
    for (let steps = 0; steps < 3; steps++) await page.keyboard.press('ArrowLeft');
    await page.keyboard.type('78');
  };
  expect(await enter('Amount', correct)).toBe('12.3784');

  // An "e" is no exponent if it was typed by mistake.
  const pressKeys = (keys: string[]) => async () => {
    for (const key of keys) await page.keyboard.press(key);
  };
  // Read as an exponent, "1e5" would have become 100000.
  expect(await enter('Amount', pressKeys(['1', '5', 'ArrowLeft', 'e']))).toBe('15');

  // Another decimal mark does nothing, even after a correction.
  const keys = ['1', ',', '2', '4', 'Backspace', '3', '5', ',', 'Home', '.', '6'];
  expect(await enter('Amount', pressKeys(keys))).toBe('61.235');

  // The browser would undo the keys in the wrong places, because the app has changed the comma.
  const undo = ['ControlOrMeta+Z', 'ControlOrMeta+Z'];
  expect(await enter('Amount', pressKeys([...'1,235', ...undo]))).toBe('1.235');

  // A comma that is pasted with a number groups its digits, even if the field had the same number.
  const pasteOver = async () => {
    await page.keyboard.type('80000');
    await page.keyboard.press('ControlOrMeta+A');
    await page.keyboard.insertText('80,000');
  };
  // As a decimal mark, the comma would have made this 80.
  expect(await enter('Amount', pasteOver)).toBe('80000');

  // A user who deletes the 0 of "0.5" and types a 1 means 1.5, not 10.5.
  const replaceZero = async () => {
    await page.keyboard.type('0.5');
    // Two steps back from the end put the cursor between the 0 and the point, so Backspace removes
    // the 0.
    for (const key of ['ArrowLeft', 'ArrowLeft', 'Backspace']) await page.keyboard.press(key);
    await page.keyboard.type('1');
  };
  // Compared as a number, so a zero left in front of the 1 would make no difference.
  expect(Number(await enter('Amount', replaceZero))).toBe(1.5);
});

test('a selection sheet emits the chosen key, or nothing if it is closed', async () => {
  const phone = await open('sheets');
  await press(phone, 'Select');
  await phone.page.getByRole('radio', { name: 'No, keep it unlimited' }).tap();
  await press(phone, 'Confirm');
  await waitForRemoval(phone, 'Slippage control');
  // The sheet has emitted one key and then completed. Both are listed, so a missing completion
  // would be noticed.
  expect(await readAnswers(phone)).toBe('selected: "no", selected ended');

  await press(phone, 'Select');
  await dragAway(phone, 'Slippage control');
  await waitForRemoval(phone, 'Slippage control');
  // The browser sometimes ignores a tap right after a drag.
  await phone.page.waitForTimeout(300);
  // The earlier answer is still in the list, so only its end is compared.
  expect(await readAnswers(phone)).toMatch(/selected: nothing, selected ended$/);

  await press(phone, 'Select');
  await phone.page.getByText('Slippage control').waitFor();
  expect(await phone.device((device) => device.back())).toBe(true);
  await waitForRemoval(phone, 'Slippage control');
  // The drag and the back key have each closed a sheet, which gives two such answers in a row.
  expect(await readAnswers(phone)).toMatch(/(selected: nothing, selected ended(, )?){2}$/);
});

test('a second sheet closes the first one and completes its observable', async () => {
  const phone = await open('sheets');
  await press(phone, 'Select, then more');
  await phone.page.getByText('Slippage control').waitFor();
  await phone.page.getByRole('heading', { name: 'Notice' }).waitFor();
  // The full text is compared: the first sheet has ended without a value, and the second one,
  // still open, has added nothing.
  expect(await readAnswers(phone)).toBe('selected: nothing, selected ended');
  expect(await phone.page.getByText('Slippage control').count()).toBe(0);
});

test('a sheet keeps the focused field above the keyboard', async () => {
  const phone = await open('sheets', { size: { width: 360, height: 640 } });
  await press(phone, 'Form');
  for (const name of ['First price', 'Fourth price']) {
    const field = phone.page.getByRole('textbox', { name });
    await field.tap();
    // The check runs while the keyboard is shown. On this small screen, the lower field is the
    // harder case.
    await withKeyboard(phone.page, () => expectFullyVisible(field));
  }
});

test('a dialog opens above a sheet, which stays open', async () => {
  const phone = await open('sheets');
  await press(phone, 'Page');
  await press(phone, 'Ask above');
  await press(phone, 'OK');
  // OK answers "1". Closing the dialog by the back key answers "0" further below.
  await expect.poll(() => readAnswers(phone)).toBe('above: "1", above ended');
  await waitForRemoval(phone, dialogTitle);

  await press(phone, 'Ask above');
  await phone.page.getByText(dialogTitle).waitFor();
  await phone.device((device) => device.back());
  await expect.poll(() => readAnswers(phone)).toMatch(/above: "0", above ended$/);
  await waitForRemoval(phone, dialogTitle);

  // The first press of the back key closed just the dialog, so this one is left for the sheet.
  await phone.device((device) => device.back());
  await expect.poll(() => readAnswers(phone)).toMatch(/page closed$/);
});

test('a dialog that is dragged away is cancelled once', async () => {
  const phone = await open('dialogs');
  await press(phone, 'Ask in a sheet');
  await dragAway(phone, dialogTitle);
  await waitForRemoval(phone, dialogTitle);
  // Comparing the whole text rules out a second "0", which would have made the list longer.
  expect(await readAnswers(phone)).toBe('sheet: "0", sheet ended');
});

test('a warning can be confirmed only after a tick, and the back key does not close it', async () => {
  const phone = await open('dialogs');
  await press(phone, 'Warn');
  const confirm = phone.page.getByRole('button', { name: 'Confirm' });
  expect(await confirm.isDisabled()).toBe(true);
  // The call returns true although the warning stays open. The tick and the tap that follow would
  // fail if it had closed.
  expect(await phone.device((device) => device.back())).toBe(true);
  await phone.page.getByRole('checkbox').tap();
  await confirm.tap();
  await expect.poll(() => readAnswers(phone)).toBe('warned: true, warned ended');
});

test('a dialog scrolls a long text to its end', async () => {
  // A small screen, on which the text needs scrolling.
  const { page } = await open('dialogs', { size: { width: 320, height: 568 } });
  await page.getByRole('button', { name: 'Explain at length' }).tap();
  const dialog = page.getByRole('alertdialog');
  await dialog.waitFor();
  // Wait until a new dialog reacts to touches. It ignores them for a moment, since they may have
  // been meant for the page below.
  await page.waitForTimeout(500);
  // Four drags of 250 pixels move the text by up to about 1000, and any that are left over at the
  // end do no harm.
  await dragBy(dialog, { x: 0, y: -250 });
  await dragBy(dialog, { x: 0, y: -250 });
  await dragBy(dialog, { x: 0, y: -250 });
  await dragBy(dialog, { x: 0, y: -250 });
  const end = await page.getByText('The end.').boundingBox();
  const button = await page.getByRole('button', { name: 'Confirm' }).boundingBox();
  // The lower edge of the last line must not reach below the upper edge of the button.
  expect((end?.y ?? 0) + (end?.height ?? 0)).toBeLessThanOrEqual(button?.y ?? 0);
});

test('a list refreshes when it is pulled down, but only at its top', async () => {
  const { page } = await open('lists');
  const counter = (times: number) => page.getByText(`Refreshed ${times} times`);
  await dragBy(page.getByText('Order 3', { exact: true }), { x: 0, y: 150 });
  await page.getByRole('progressbar').waitFor();
  await counter(1).waitFor();

  // Scrolls the list down by about 300 pixels, and the next drag takes back 120. The last one, of
  // 400, could then reach the top with some 220 to spare, but must not refresh the list, since it
  // began further down.
  await dragBy(page.getByText('Order 10', { exact: true }), { x: 0, y: -300 });
  await dragBy(page.getByText('Order 12', { exact: true }), { x: 0, y: 120 });
  await dragBy(page.getByText('Order 12', { exact: true }), { x: 0, y: 400 });
  // A second refresh would need time to show, so its absence means something only after a pause.
  await page.waitForTimeout(1200);
  expect(await counter(2).count()).toBe(0);
});

test('long texts do not overlap their neighbours', async () => {
  const phone = await open('sheets');
  await press(phone, 'Notice');
  const button = phone.page.getByRole('button', { name: 'View the announcement' });
  const text = button.getByText('View the announcement').last();
  await text.waitFor();
  const [buttonBox, textBox] = await Promise.all([button.boundingBox(), text.boundingBox()]);
  // The text must stay narrower than its button, however long it is.
  expect(textBox?.width).toBeLessThan(buttonBox?.width ?? 0);

  const { page } = await open('inputs');
  const label = await page.getByText('which has a line of its own').boundingBox();
  const tag = await page.getByRole('button', { name: '50%' }).last().boundingBox();
  // The right edge of the label must lie to the left of the button beside it.
  expect((label?.x ?? 0) + (label?.width ?? 0)).toBeLessThan(tag?.x ?? 0);
});

/**
 * Finds controls with a touch area of less than 40 pixels, although there is free space beside
 * them.
 */
const findNarrowControls = (controls: Element[]) => {
  const kinds = '[role=button], [role=radio], [role=tab], [role=checkbox], input';
  const controlAt = (x: number, y: number) => document.elementFromPoint(x, y)?.closest(kinds);
  return controls
    .filter((control) => {
      const { left, top, width, height } = control.getBoundingClientRect();
      const [x, y] = [left + width / 2, top + height / 2];
      // The margin of 30 pixels keeps the points that are tested 20 pixels away inside the window.
      // Outside, no element is found, which would look like free space.
      const isInView = y > 30 && y < innerHeight - 30 && controlAt(x, y) === control;
      // Points 20 pixels from the middle in four directions, as the edges of an area of 40 by 40.
      // A control 30 pixels high ends 15 from its middle and misses two of them, unless its touch
      // area reaches further.
      const neighbours = [-20, 20].flatMap((distance) => [
        controlAt(x, y + distance),
        controlAt(x + distance, y),
      ]);
      // A point that belongs to another control is accepted, since there is no room to grow there.
      // One with no control at all is not.
      const hasFreeSpace = neighbours.some((neighbour) => !neighbour);
      return isInView && hasFreeSpace;
    })
    .map((control) => control.textContent);
};

test('every control has a large enough touch area', async () => {
  for (const part of ['buttons', 'selectors']) {
    const { page } = await open(part);
    const controls = page.locator('[role=button], [role=radio], [role=tab], [role=checkbox]');
    // The second argument names the part if the check fails, and the list holds the texts of the
    // controls that are too small.
    expect(await controls.evaluateAll(findNarrowControls), part).toEqual([]);
  }
});

test('the stop-limit form creates one bot with the shown values for several quick taps', async () => {
  const account = 'demo@kestrelvane.example';
  // The part is put into the address as it is, so it can carry more parameters for the page.
  const { page } = await open('creation&type=stop_limit_pro&exchange=quilmo.v2', { account });
  for (const [name, text] of [
    [/^Trigger price/, '100000'],
    [/^Buy price/, '90000,5'],
    [/^Buy quantity/, '0,004'],
  ] as const) {
    await page.getByRole('textbox', { name }).tap();
    await page.keyboard.type(text);
  }
  // The place is measured once and tapped directly. Tapping through the locator would wait for the
  // button to be ready again, and the taps would no longer be quick.
  const box = await page.getByRole('button', { name: 'Buy', exact: true }).boundingBox();
  if (!box) throw new Error('The button is not visible');
  for (let tap = 0; tap < 3; tap += 1) {
    await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
  }
  await page.getByText('Created successfully.').waitFor();
  const { bots } = (await local('GET', `orders?account=${account}`)) as {
    bots: { kv_order_type: string; kv_order_data: object }[];
  };
  // Bots of other types may exist in this account, so they are left out.
  const created = bots.filter((bot) => bot.kv_order_type === 'stop_limit_pro');
  // The values typed with a decimal comma arrive with a point. Since the length of the list counts
  // too, more than one bot fails the test.
  expect(created.map((bot) => bot.kv_order_data)).toMatchObject([
    { condition: '100000', condition_direction: '1', price: '90000.5', amount: '0.004' },
  ]);
});

test.each([
  ['cards', 'Canceling orders: 1/20'],
  ['plainCards', 'Error code：LOCK_CURRENCY'],
])('on %s, screen readers find exactly the buttons that no panel covers', async (part, panel) => {
  const { page } = await open(part);
  // A stop order that is stuck gets its panel after a minute.
  await page.evaluate(() => {
    // Keeps the original function, because the new one would otherwise call itself without end.
    // Only the reading of the clock moves ahead by 61 seconds, and timers run as before.
    const { now } = Date;
    Date.now = () => now() + 61_000;
  });
  await page.getByText(panel).waitFor();
  const wrongButtons = await page.evaluate(() => {
    // Notes which buttons are hidden from screen readers before the loop below removes the
    // attribute that says so.
    const buttons = Array.from(document.querySelectorAll('[role="button"]'), (element) => ({
      element,
      isHidden: element.closest('[inert]') !== null,
    }));
    // `elementFromPoint` skips inert elements.
    for (const element of document.querySelectorAll('[inert]')) element.removeAttribute('inert');
    const isCovered = (element: Element) => {
      // `elementFromPoint` finds only what is inside the window, so the button is scrolled there
      // first.
      element.scrollIntoView({ block: 'center' });
      const { left, top, width, height } = element.getBoundingClientRect();
      // A button counts as covered if the element in its middle is neither the button nor
      // something inside it.
      return !element.contains(document.elementFromPoint(left + width / 2, top + height / 2));
    };
    // Finds mistakes of both kinds: covered buttons that screen readers can reach, and free ones
    // that they can't.
    return buttons
      .filter(({ element, isHidden }) => isCovered(element) !== isHidden)
      .map(({ element }) => element.ariaLabel ?? element.textContent);
  });
  expect(wrongButtons).toEqual([]);
});
