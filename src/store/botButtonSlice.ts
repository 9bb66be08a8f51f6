/*
 * Keeps the side and size of the bot button in the store and in the storage. The stored setting
 * and later changes take the same path: an action reaches the reducer, which writes the setting to
 * the storage after the dispatch if it differs from the current one.
 */
import { isRecord } from '@kestrelvane/trade_lib';
import { LocalStorage } from '../device/LocalStorage';
import { LocalStorageKey } from '../device/storageKeys';
import { oneOf } from '../device/storedValue';
import type { AppAction } from './AppAction';
import { type BotButtonSetting, BotButtonSide, BotButtonSize } from './AppStoreState';
import { TYPE_SETTING_BOT_BUTTON_TYPE_CHANGED } from './actionTypes';
import { afterDispatch, dispatch } from './dispatch';

export const defaultBotButtonType: BotButtonSetting = {
  side: BotButtonSide.right,
  size: BotButtonSize.default,
};

export function botBtnSettingReducer(
  state: BotButtonSetting = defaultBotButtonType,
  action: AppAction,
): BotButtonSetting {
  if (action.type !== TYPE_SETTING_BOT_BUTTON_TYPE_CHANGED) return state;
  const setting = action.data;
  // Compares the fields, because a setting read from the storage is a new object even if it is
  // equal.
  if (setting.side === state.side && setting.size === state.size) return state;
  afterDispatch(() =>
    LocalStorage.setObject(LocalStorageKey.KEY_BOT_TRADE_BUTTON_SETTING, setting),
  );
  return setting;
}

export function changeBotCreateBtnSetting(setting: BotButtonSetting): void {
  dispatch(TYPE_SETTING_BOT_BUTTON_TYPE_CHANGED, setting);
}

/**
 * Each field has its own default, so an unknown size doesn't discard a valid side.
 */
function readBotButtonSetting(stored: unknown): BotButtonSetting {
  // Anything but a record counts as empty, which leads to both defaults.
  const { side, size } = isRecord(stored) ? stored : {};
  return {
    side: oneOf(Object.values(BotButtonSide), side, defaultBotButtonType.side),
    size: oneOf(Object.values(BotButtonSize), size, defaultBotButtonType.size),
  };
}

export function initBotCreateBtnSetting(): void {
  LocalStorage.getObject(LocalStorageKey.KEY_BOT_TRADE_BUTTON_SETTING).subscribe((stored) =>
    changeBotCreateBtnSetting(readBotButtonSetting(stored)),
  );
}
