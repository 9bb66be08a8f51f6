import { useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { SettingItemView } from '../../settings/SettingItemView';
import { displayNickname, useAccountInfo } from '../../store/accountSlice';
import { RenameDialog } from './RenameDialog';
import { useNicknameChange } from './useNicknameChange';

export const NicknameItem = () => {
  const str = useStr();
  const shownName = displayNickname(useAccountInfo(), str);
  const [text, setText] = useState('');
  const [isOpen, setOpen] = useState(false);
  const { isSubmitting, changeNickName } = useNicknameChange(() => setOpen(false));

  return (
    <>
      <SettingItemView
        title={str('profile_nickname')}
        rightText={shownName}
        onPress={() => {
          setText(shownName);
          setOpen(true);
        }}
      />
      <RenameDialog
        visible={isOpen}
        text={text}
        onTextChanged={setText}
        isSubmitting={isSubmitting}
        onCancel={() => setOpen(false)}
        onConfirm={() => changeNickName(text)}
      />
    </>
  );
};
