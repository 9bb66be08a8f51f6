/*
 * Fills a bottom sheet with the instructions, an optional link to a tutorial and a button that
 * opens the exchange's app through `openStore`.
 */
import { useStr } from '@kestrelvane/ui_base';
import { BottomSheetView } from '../../navigation/BottomSheetView';
import { openOutside } from '../../web/openOutside';
import { LinkText } from './LinkText';
import { type AppLinks, openStore } from './openStore';

interface HowGetApiProps {
  exchange: string;
  /**
   * Without it, the OK button opens nothing, because `openStore` returns at once.
   */
  link?: AppLinks;
}

/** Explains how to create an API key in the exchange's own app. */
export const HowGetApi = ({ exchange, link }: HowGetApiProps) => {
  const str = useStr();
  // The translated text itself serves as the address of the tutorial. If it doesn't start with
  // "https", the sheet shows no link.
  const tutorial = str(`tutorial_create_api_key_${exchange}`);
  return (
    <BottomSheetView
      title={str('how_to_get_api')}
      content={str('how_to_get_api_desc')}
      contentView={
        tutorial.startsWith('https') ? (
          <LinkText
            text={str('view_more_tutorial')}
            leadsOutside
            onPress={() => openOutside(tutorial)}
          />
        ) : undefined
      }
      cancelButtonText={str('trade_cancel')}
      okButtonText={str('to_binance')}
      onOk={() => void openStore(link)}
    />
  );
};
