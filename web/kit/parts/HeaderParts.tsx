/*
 * Displays the library's navigation headers, search bars and pagers one below the other. Only the
 * first search bar is wired to state; the other search header gets handlers that do nothing. The
 * pagers draw on one shared list of pages.
 */
import {
  DotIndicator,
  IndicatorPager,
  NavigationBackView,
  NavigationHeader,
  NavSearchBar,
  PText,
  SearchHeader,
  SingleTitleViewPager,
  TabIndicator,
} from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Specimen, Specimens } from '../Specimens';

/**
 * The title doubles as the key, so titles must stay unique. `IndicatorPager` takes this list as it
 * is, while `SingleTitleViewPager` gets a mapped copy with a child element for each title.
 */
const pages = ['First', 'Second', 'Third'].map((title) => ({ key: title, title }));

export const HeaderParts = () => {
  const theme = useTheme();
  // The text goes back into the specimen's name, so typing btc turns the heading into
  // NavSearchBar: "btc" and shows what the callback delivered.
  const [search, setSearch] = useState('');
  const text = { color: theme.colorTextAccent };
  return (
    <Specimens>
      <Specimen name="NavigationHeader">
        <NavigationHeader title="Choose a coin" rightComponent={<PText style={text}>Done</PText>} />
      </Specimen>
      <Specimen name="NavigationBackView">
        <NavigationBackView />
      </Specimen>
      <Specimen name={`NavSearchBar: "${search}"`}>
        <NavSearchBar title="Coins" placeholder="Search coins" onTextChanged={setSearch} />
      </Specimen>
      <Specimen name="SearchHeader">
        <SearchHeader
          autoFocus={false}
          searchHint="Search coins"
          onSearchChanged={() => {}}
          onCancel={() => {}}
        />
      </Specimen>
      <Specimen name="SingleTitleViewPager">
        <View style={styles.pager}>
          <SingleTitleViewPager
            items={pages.map(({ title }) => ({
              title,
              children: <PText style={text}>{title} page</PText>,
            }))}
          />
        </View>
      </Specimen>
      <Specimen name="IndicatorPager with TabIndicator and DotIndicator">
        <View style={styles.pager}>
          <IndicatorPager pages={pages} Indicator={TabIndicator} />
        </View>
        <View style={styles.pager}>
          <IndicatorPager pages={pages} Indicator={DotIndicator} indicatorPosition="bottom" />
        </View>
      </Specimen>
    </Specimens>
  );
};

/**
 * Each pager is wrapped in this fixed height, because its pages have no height of their own to
 * rely on in the page.
 */
const styles = StyleSheet.create({ pager: { height: 100 } });
