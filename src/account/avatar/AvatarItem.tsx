import { useStr } from '@kestrelvane/ui_base';
import { SettingItemView } from '../../settings/SettingItemView';
import { useAccountInfo } from '../../store/accountSlice';
import { RoundImageView } from '../RoundImageView';
import { useAvatarChoice } from './useAvatarChoice';

export const AvatarItem = () => {
  const str = useStr();
  const { avatar } = useAccountInfo();
  const { choose, render } = useAvatarChoice();
  return (
    <>
      <SettingItemView
        title={str('settings_profile_photo')}
        rightView={
          <RoundImageView
            size={40}
            source={{ url: avatar ?? '', defaultSource: 'ic_avatar_default' }}
          />
        }
        onPress={choose}
      />
      {render()}
    </>
  );
};
