/*
 * Holds what the app needs to offer share targets and to recognise the one that was used. The
 * ordered list gives each target its label and its icons for light and dark themes. A separate
 * table goes the other way for iOS: it turns the activity type that the system's share sheet
 * returns into one of the same targets, with a general target for types it doesn't know. Both are
 * constant data, so reading them has no side effects.
 */
import type { ImageSourcePropType } from 'react-native';
import { ShareTarget } from '../device/shareKinds';
import more from '../images/share/ic_share_more.png';
import kakaoTalk from '../images/share/ic_share_target_kakao_talk.png';
import kakaoTalkDark from '../images/share/ic_share_target_kakao_talk_dark.png';
import line from '../images/share/ic_share_target_line.png';
import lineDark from '../images/share/ic_share_target_line_dark.png';
import qq from '../images/share/ic_share_target_qq.png';
import qqDark from '../images/share/ic_share_target_qq_dark.png';
import saveImage from '../images/share/ic_share_target_save_image.png';
import saveImageDark from '../images/share/ic_share_target_save_image_dark.png';
import telegram from '../images/share/ic_share_target_telegram.png';
import telegramDark from '../images/share/ic_share_target_telegram_dark.png';
import timeLine from '../images/share/ic_share_target_time_line.png';
import timeLineDark from '../images/share/ic_share_target_time_line_dark.png';
import weChat from '../images/share/ic_share_target_wechat.png';
import weChatDark from '../images/share/ic_share_target_wechat_dark.png';
import whatsAppDark from '../images/share/icon_share_whatsapp_black.png';
import whatsApp from '../images/share/icon_share_whatsapp_white.png';

/**
 * One entry of the list. Both icons are required, so an entry whose picture suits both themes
 * names it twice, as the entry for Other does with its "more" icon.
 */
interface TargetLook {
  target: ShareTarget;
  /** The name of the app: a message id, or a name that is the same in all languages. */
  label: string;
  /**
   * The icon for light themes. For WhatsApp this is the file that ends in "white", and the one
   * that ends in "black" is for dark themes; the other files mark their dark variant with "_dark".
   */
  icon: ImageSourcePropType;
  iconInDark: ImageSourcePropType;
}

/** The target apps, in the order in which Android lists them. */
export const shareTargets: readonly TargetLook[] = [
  { target: ShareTarget.WhatsApp, label: 'WhatsApp', icon: whatsApp, iconInDark: whatsAppDark },
  {
    target: ShareTarget.WeChat,
    label: 'share_target_wechat',
    icon: weChat,
    iconInDark: weChatDark,
  },
  {
    target: ShareTarget.WeChatTimeline,
    label: 'share_target_time_line',
    icon: timeLine,
    iconInDark: timeLineDark,
  },
  {
    target: ShareTarget.Telegram,
    label: 'share_target_telegram',
    icon: telegram,
    iconInDark: telegramDark,
  },
  { target: ShareTarget.Line, label: 'share_target_line', icon: line, iconInDark: lineDark },
  {
    target: ShareTarget.KakaoTalk,
    label: 'share_target_kakao_talk',
    icon: kakaoTalk,
    iconInDark: kakaoTalkDark,
  },
  { target: ShareTarget.QQ, label: 'share_target_qq', icon: qq, iconInDark: qqDark },
  {
    target: ShareTarget.SavePicture,
    label: 'share_target_save_image',
    icon: saveImage,
    iconInDark: saveImageDark,
  },
  { target: ShareTarget.Other, label: 'link_button_expand', icon: more, iconInDark: more },
];

/** Share targets by the activity type that the share sheet of iOS returns. */
const activities: Readonly<Record<string, ShareTarget>> = {
  'com.tencent.xin.sharetimeline': ShareTarget.WeChat,
  'ph.telegra.Telegraph.Share': ShareTarget.Telegram,
  'jp.naver.line.Share': ShareTarget.Line,
  'com.tencent.mqq.ShareExtension': ShareTarget.QQ,
  'com.apple.UIKit.activity.SaveToCameraRoll': ShareTarget.SavePicture,
};

/**
 * The lookup needs the exact identifier, including upper and lower case:
 * "ph.telegra.Telegraph.Share" gives Telegram, while a type that isn't in the table gives Other.
 * WhatsApp and KakaoTalk have no entry, so on this path they are also reported as Other.
 */
export const targetOfActivity = (activity: string): ShareTarget =>
  activities[activity] ?? ShareTarget.Other;
