/*
 * Warns that no authenticator is bound and leads to the page that binds one. It returns a fragment
 * without padding or scrolling, which the surrounding page must supply.
 */
import { useColours, useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import dangerPicture from '../../images/in_danger.png';
import { AppRouterName } from '../../navigation/routeNames';
import { SignButton } from './SignButton';
import { StateBanner } from './StateBanner';

export const DangerPage = () => {
  const str = useStr();
  // Colours the banner's title and text alike, in contrast to the fixed green of SafePage.
  const { warning } = useColours();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  return (
    <>
      <StateBanner
        picture={dangerPicture}
        title={str('ga_in_danger')}
        text={str('ga_to_bind_tips')}
        color={warning}
      />
      <SignButton
        title={str('ga_bound_now_button')}
        onPress={() => navigation.navigate(AppRouterName.GoogleAuthBind)}
      />
    </>
  );
};
