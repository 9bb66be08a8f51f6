/*
 * Lists four ways to reach the community or support, and hands the address of the tapped row to
 * `openOutside`. Three addresses are constants shared with other code, while the Telegram link is
 * looked up like a translated text, so it can differ by language. The page keeps no state.
 */
import { useStr } from '@kestrelvane/ui_base';
import { ScrollView } from 'react-native';
import chatIcon from '../images/settings/contact_chat.png';
import mailIcon from '../images/settings/contact_mail.png';
import planeIcon from '../images/settings/contact_plane.png';
import profileIcon from '../images/settings/contact_profile.png';
import { COMMUNITY_INVITATION, SOCIAL_PROFILE, SUPPORT_MAIL } from '../messages/addresses';
import { openOutside } from '../web/openOutside';
import { SettingItemView } from '../widgets/SettingItemView';

/**
 * `SUPPORT_MAIL` must be a bare mail address, since the `mailto:` scheme is added here.
 */
export const ContactPage = () => {
  const str = useStr();
  return (
    <ScrollView>
      <SettingItemView
        icon={chatIcon}
        title="Discord"
        onPress={() => openOutside(COMMUNITY_INVITATION)}
      />
      <SettingItemView
        icon={profileIcon}
        title={str('me.settings.contact_twitter')}
        onPress={() => openOutside(SOCIAL_PROFILE)}
      />
      <SettingItemView
        icon={planeIcon}
        title={str('me.settings.contact_telegram')}
        onPress={() => openOutside(str('link_telegram'))}
      />
      <SettingItemView
        icon={mailIcon}
        title={str('me.settings.contact_email')}
        onPress={() => openOutside(`mailto:${SUPPORT_MAIL}`)}
      />
    </ScrollView>
  );
};

export default ContactPage;
