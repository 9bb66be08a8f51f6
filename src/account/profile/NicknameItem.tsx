import { useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { displayNickname, useAccountInfo } from '../../store/accountSlice';
import { SettingItemView } from '../../widgets/SettingItemView';
import { RenameDialog } from './RenameDialog';
import { useNicknameChange } from './useNicknameChange';

export const NicknameItem = () => {
  const str = useStr();
  const shownName = displayNickname(useAccountInfo(), str);
  const [text, setText] = useState('');
  const [openedAt, setOpenedAt] = useState(0);
  const isOpen = openedAt > 0;
  const close = () => setOpenedAt(0);
  const { isSubmitting, changeNickName } = useNicknameChange(() =>
    // Closes only the dialog that sent this name: the user may have cancelled and opened another.
    setOpenedAt((latest) => (latest === openedAt ? 0 : latest)),
  );

  return (
    <>
      <SettingItemView
        title={str('profile_nickname')}
        rightText={shownName}
        onPress={() => {
          setText(shownName);
          setOpenedAt(Date.now());
        }}
      />
      <RenameDialog
        visible={isOpen}
        text={text}
        // Some users have confirmed this text unchanged, so that it is their name now.
        isPlaceholder={text === str('account_nickname_not_set_tip')}
        onTextChanged={setText}
        isSubmitting={isSubmitting}
        onCancel={close}
        // A second click may come while the dialog fades out.
        onConfirm={() => isOpen && changeNickName(text)}
      />
    </>
  );
};
