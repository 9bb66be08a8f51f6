import type { ThemeData } from '@kestrelvane/ui_base';
import { useCallback, useState } from 'react';
import type { Observable } from 'rxjs';
import { createDialogStream } from '../../../kit/dialogs/dialogStream';
import { BackPressSheetContainer } from '../../../kit/sheets/BackPressSheetContainer';
import { BottomSheetBackdropLayer2 } from '../../../kit/sheets/BottomSheetBackdropLayer2';
import { BSNormalBackground } from '../../../kit/sheets/BSNormalBackground';
import { ModalSheet } from '../../../kit/sheets/ModalSheet';
import { SheetHandle } from '../../../kit/sheets/SheetHandle';
import { LinkEnterSheetView, type LinkEnterSheetViewProps } from './LinkEnterSheetView';

const SNAP_POINTS = [400];

interface LinkEnterSheetProps extends LinkEnterSheetViewProps {
  /** The back key lets the question go unanswered. */
  onBack: () => void;
  onClosed: () => void;
}

const LinkEnterSheet = ({ onEnter, onBack, onClosed, ...view }: LinkEnterSheetProps) => {
  const { theme } = view;
  const [isOpen, setOpen] = useState(true);
  const Handle = useCallback(
    () => <SheetHandle height={24} radius={24} color={theme.colorBackground} />,
    [theme],
  );
  return (
    <ModalSheet
      open={isOpen}
      snapPoints={SNAP_POINTS}
      backdrop={<BottomSheetBackdropLayer2 />}
      Handle={Handle}
      Background={BSNormalBackground}
      style={{ borderTopLeftRadius: 24, borderTopRightRadius: 24, overflow: 'hidden' }}
      onClosing={() => setOpen(false)}
      onClosed={() => {
        // Dragged away: the text has been read.
        onEnter();
        onClosed();
      }}
    >
      <BackPressSheetContainer
        onBack={() => {
          onBack();
          return true;
        }}
      >
        <LinkEnterSheetView
          {...view}
          onEnter={() => {
            setOpen(false);
            onEnter();
          }}
        />
      </BackPressSheetContainer>
    </ModalSheet>
  );
};

const linkSheets = createDialogStream({ slidesAway: true });

/** Tells something that a web page explains further. Emits "1" once the user has read it. */
export const LinkEnterSheetModal = (
  title: string,
  content: string,
  linkDesc: string,
  enterText: string,
  theme: ThemeData,
  link: string,
): Observable<'1'> =>
  linkSheets.show(({ answer, remove }) => (
    <LinkEnterSheet
      title={title}
      content={content}
      linkDesc={linkDesc}
      link={link}
      enterText={enterText}
      theme={theme}
      onEnter={() => answer('1')}
      onBack={remove}
      onClosed={remove}
    />
  ));

/** Takes the open sheet away, unanswered. */
export const destroy = (): void => linkSheets.removeOpen();
