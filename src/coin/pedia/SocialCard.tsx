/*
 * Lists a coin's links: icons for its communities, and below them text links to the website, the
 * white paper and a block explorer. Entries without an address are dropped first. If nothing is
 * left, the whole card disappears; if only one group is empty, a hint takes its place. A tap on an
 * icon or a link passes its address to `openOutside`.
 */
import { Text, useStr } from '@kestrelvane/ui_base';
import { Image, type ImageSourcePropType, Pressable, StyleSheet, View } from 'react-native';
import facebookIcon from '../../images/coin/facebook.png';
import githubIcon from '../../images/coin/github.png';
import redditIcon from '../../images/coin/reddit.png';
import telegramIcon from '../../images/coin/telegram.png';
import twitterIcon from '../../images/coin/twitter.png';
import { openOutside } from '../../web/openOutside';
import { COMMUNITIES, type CoinBasicInfo, type Community } from './CoinBasicInfo';
import { usePediaStyles } from './pediaStyles';

/**
 * The `Record` type makes the compiler demand an icon for each name that is added to
 * `COMMUNITIES`.
 */
const icons: Readonly<Record<Community, ImageSourcePropType>> = {
  telegram: telegramIcon,
  twitter: twitterIcon,
  facebook: facebookIcon,
  reddit: redditIcon,
  github: githubIcon,
};

/**
 * The number of columns for text links. `links` starts with three entries and can only shrink, so
 * the number of empty slots below is between 0 and 2.
 */
const LINKS_IN_ROW = 3;

export const SocialCard = ({ info }: { info: CoinBasicInfo }) => {
  const str = useStr();
  const styles = usePediaStyles();
  // The order of the icons comes from `COMMUNITIES`, not from the service's answer. `flatMap`
  // drops missing addresses and at the same time narrows `url` to a string.
  const communities = COMMUNITIES.flatMap((name) => {
    const url = info.community?.[name];
    return url ? [{ name, url }] : [];
  });
  // Of several explorers, only the first gets a link. Unlike the `flatMap` above, this filter
  // doesn't narrow the type of `url`; the default `''` in the `map` below is there for the
  // compiler and isn't reached.
  const links = [
    { titleId: 'pedia.official_website', url: info.website },
    { titleId: 'pedia.whitepaper', url: info.whitepaper },
    { titleId: 'pedia.block_website', url: info.explorers?.[0] },
  ].filter(({ url }) => url);
  if (communities.length + links.length === 0) return null;

  const emptyHint = <Text style={styles.text}>{str('pedia.empty_hint')}</Text>;
  return (
    <View style={styles.card}>
      <Text style={styles.title}>{str('pedia.social')}</Text>
      <Text style={[styles.label, own.label]}>{str('pedia.community')}</Text>
      {communities.length === 0 ? (
        emptyHint
      ) : (
        <View style={own.icons}>
          {communities.map(({ name, url }) => (
            <Pressable
              key={name}
              role="link"
              aria-label={name}
              hitSlop={8}
              onPress={() => openOutside(url)}
            >
              <Image source={icons[name]} style={own.icon} />
            </Pressable>
          ))}
        </View>
      )}
      <Text style={[styles.label, own.label]}>{str('pedia.related')}</Text>
      {links.length === 0 ? (
        emptyHint
      ) : (
        <View style={own.links}>
          {links.map(({ titleId, url = '' }) => (
            <Pressable key={titleId} style={own.link} role="link" onPress={() => openOutside(url)}>
              <Text style={[own.linkText, styles.link]}>{str(titleId)}</Text>
            </Pressable>
          ))}
          {Array.from({ length: LINKS_IN_ROW - links.length }, (_, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the slots are empty
            <View key={`empty${index}`} style={own.link} />
          ))}
        </View>
      )}
    </View>
  );
};

/**
 * The empty slots have the same width as links, so that `space-between` keeps the links in their
 * columns. With two links and one empty slot, the second link stays in the centre instead of
 * moving to the right edge.
 */
const own = StyleSheet.create({
  label: { marginTop: 18 },
  icons: { flexDirection: 'row', gap: 20, marginTop: 10 },
  icon: { width: 28, height: 28 },
  links: { flexDirection: 'row', justifyContent: 'space-between' },
  link: { width: 100, minHeight: 44, justifyContent: 'center' },
  linkText: { fontSize: 13, textAlign: 'center', textDecorationLine: 'underline' },
});
