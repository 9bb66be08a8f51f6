/*
 * The test takes a screenshot share through the real navigation state and checks the reported page
 * name.
 */
import { act } from '@testing-library/react';
import { expect, it } from 'vitest';
import { reports } from '../../web/native/Analytics';
import { navigationRef } from '../navigation/navigationRef';
import { openPage } from '../start/__fixtures__/openPage';
import { reportShare } from './reportShare';

// Settings lies directly below Share in the root stack, so its name becomes the item id instead of
// the screenshot's uri.
it('reports of which page a shared screenshot was taken', async () => {
  await openPage('Settings');
  const params = { type: 'screen_shot', uri: 'file:shot' } as const;
  act(() => navigationRef.navigate('Share', params));
  reportShare(params, 'Telegram');
  expect(reports.events.at(-1)).toEqual({
    name: 'share',
    parameters: { content_type: 'screen_shot', item_id: 'Settings', method: 'Telegram' },
  });
});
