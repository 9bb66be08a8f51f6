/*
 * Builds the header of the pair picker and links the picker to its search page. The search gets
 * the picker's exchange and market type, plus an `onResult` that wraps the picker's own.
 */
import { useStr } from '@kestrelvane/ui_base';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { useCallback } from 'react';
import searchIcon from '../../images/ic_search.png';
import { HeaderRight } from '../../navigation/HeaderRight';
import { AppRouterName } from '../../navigation/routeNames';
import type { SymbolPickParams, SymbolSearchParams } from './SymbolPickParams';

interface PickRoute {
  params: Partial<SymbolPickParams>;
}

/**
 * Header options of the pair picker, with a button that opens its search. A pair selected in the
 * search closes the picker, too, and becomes the picker's result.
 */
export const useSymbolPickPageOptions = () => {
  const str = useStr();
  // Keeps the same function between renders until `str` changes.
  return useCallback(
    ({
      route: { params },
      navigation,
    }: {
      route: PickRoute;
      navigation: NavigationProp<ParamListBase>;
    }): NativeStackNavigationOptions => {
      const search: SymbolSearchParams = {
        exchange: params.exchange ?? '',
        isFuture: params.isFuture ?? false,
        // The search page has already closed itself when this runs, so `goBack` here closes the
        // picker. The picker's `onResult` comes last, when both screens have been told to close.
        onResult: (symbol) => {
          navigation.goBack();
          params.onResult?.(symbol);
        },
      };
      return {
        title: str('symbol_picker_title'),
        headerRight: () => (
          <HeaderRight
            icon={searchIcon}
            label={str('search_coin_placeholder')}
            onPress={() => navigation.navigate(AppRouterName.SymbolSearch, search)}
          />
        ),
      };
    },
    [str],
  );
};
