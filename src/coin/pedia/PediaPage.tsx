/*
 * Builds the tab from two independent answers: the coin's description (`info`) and its market data
 * (`cap`). Until both services have answered there is a loading view, and if neither has data, a
 * notice. Otherwise the cards appear; the overview and the introduction are there even without a
 * description, while the others need one.
 */
import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { FoldableText } from './FoldableText';
import { IcoCard } from './IcoCard';
import { inAppLanguage } from './inAppLanguage';
import { OverviewCard } from './OverviewCard';
import { usePediaStyles } from './pediaStyles';
import { SocialCard } from './SocialCard';
import { useCoinPedia } from './useCoinPedia';

interface PediaPageProps {
  symbol: string;
  /** The coin's full name, which may arrive later. */
  name?: string;
}

/** The coin screen's tab with facts about the coin itself. */
export const PediaPage = ({ symbol, name }: PediaPageProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  // The state isn't reset when a request starts again, so the cards stay visible meanwhile.
  const { info, cap } = useCoinPedia(symbol, name);

  // A failure counts as an answer too, so one broken service doesn't keep the page loading.
  // Failures other than the service's own error are retried, and a later success replaces the
  // notice with the cards.
  if (!info.isAnswered || !cap.isAnswered) {
    return (
      <View style={styles.notice}>
        <LoadingView />
      </View>
    );
  }
  if (!info.data && !cap.data) {
    // Only if both services don't know the coin is that certain. If one of them failed in another
    // way, it may still know the coin, so the notice speaks of the network.
    const isUnknown = info.isUnknownCoin && cap.isUnknownCoin;
    return (
      <View style={styles.notice}>
        <Text style={styles.noticeText}>
          {str(isUnknown ? 'tessellon_not_support' : 'network_error')}
        </Text>
      </View>
    );
  }
  // `inAppLanguage` turns an empty text into undefined, so `??` is enough below to choose the
  // hint.
  const introduction = inAppLanguage(info.data?.zh_descriptions, info.data?.en_descriptions);
  const team = inAppLanguage(info.data?.zh_team_info, info.data?.en_team_info);
  return (
    <View>
      <OverviewCard symbol={symbol} name={name} cap={cap.data} />
      <TextCard title={str('pedia.introduction')} text={introduction ?? str('pedia.empty_hint')} />
      {info.data && <IcoCard info={info.data} price={cap.data?.price} />}
      {team && <TextCard title={str('pedia.team_info')} text={team} />}
      {info.data && <SocialCard info={info.data} />}
    </View>
  );
};

/**
 * `styles.text` sets no line height, so the 19 given here is the one that `FoldableText` both uses
 * and measures with.
 */
const TextCard = ({ title, text }: { title: string; text: string }) => {
  const styles = usePediaStyles();
  return (
    <View style={styles.card}>
      <Text style={styles.title}>{title}</Text>
      {/* The key makes `FoldableText` measure each new text again. */}
      <FoldableText
        key={text}
        text={text}
        foldLineNumber={7}
        lineHeight={19}
        textStyle={styles.text}
      />
    </View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    notice: { minHeight: 100, padding: 16, alignItems: 'center', justifyContent: 'center' },
    noticeText: {
      fontSize: 18,
      lineHeight: 26,
      textAlign: 'center',
      color: coloursOf(theme).textSoft,
    },
  });
