/*
 * Shows the details of one bot type: a title and a description, both translated, above a single
 * row that starts its creation. The bot type picks the message ids and the icon, while the
 * separate title prop only fills the placeholder in the row's text.
 */
import type { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { ScrollView } from 'react-native';
import {
  BotHouseDetailsTitle,
  BotTypeIcon,
  JumpBlock,
  type StrategyBodyProps,
} from './strategyParts';

/**
 * A type listed here needs both messages in the translations, because their ids are built from its
 * name.
 */
const typesWithTexts: readonly string[] = ['grid', 'ig', 'trailing_stop', 'twap', 'aip'];

/**
 * The message ids of a bot type's name and description. For a type without such messages, both show
 * the type itself.
 */
const queryDisplayInfo = (type: string) => {
  if (!typesWithTexts.includes(type)) return { title: type, description: type };
  // For 'grid', the ids are bot_house_card_grid_details and bot_house_card_grid_details_desc.
  const id = `bot_house_card_${type}_details`;
  return { title: id, description: `${id}_desc` };
};

interface CommonStrategyDetailsProps extends StrategyBodyProps {
  botType: ExchangeOrderType;
  title: string;
}

export const CommonStrategyDetails = ({
  themeData,
  $st,
  botType,
  title: type,
  onChoose,
}: CommonStrategyDetailsProps) => {
  const { title, description } = queryDisplayInfo(botType);
  return (
    <ScrollView style={{ backgroundColor: themeData.colorBackground4 }}>
      <BotHouseDetailsTitle
        themeData={themeData}
        title={$st(title)}
        description={$st(description)}
      />
      <JumpBlock
        themeData={themeData}
        text={$st('trade_create_bot_order', { type })}
        picture={
          <BotTypeIcon
            name={botType}
            style={themeData.isLight ? undefined : { tintColor: '#FFFFFF' }}
          />
        }
        onPress={() => onChoose(botType)}
      />
    </ScrollView>
  );
};
