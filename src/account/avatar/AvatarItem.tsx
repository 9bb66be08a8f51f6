/*
 * Shows the avatar from the store in a settings row whose press starts the choice of a new photo;
 * no result is handled here, because a successful upload dispatches the new avatar to the store.
 */
import { useStr } from '@kestrelvane/ui_base';
import { useAccountInfo } from '../../store/accountSlice';
import { SettingItemView } from '../../widgets/SettingItemView';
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
