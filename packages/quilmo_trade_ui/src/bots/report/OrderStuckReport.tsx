/*
 * Shows a form for a stopped bot and sends what the user enters to the feedback service. Contact,
 * description and pictures live in the component's state until the button is pressed. Submitting
 * checks that nothing is missing, uploads the pictures, and then posts the report with the names
 * the upload returned. A failure at either step ends in one toast, with its text chosen by the
 * failure's code or message.
 */
import { postAsUser } from '@kestrelvane/trade_lib';
import { type Str, TextInput, useColours, useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Keyboard, type PickedImage, StyleSheet, View } from 'react-native';
import { concatMap } from 'rxjs';
import { GradientButton } from '../../kit/buttons/GradientButton';
import { toast } from '../../kit/feedback/toast';
import { withProgress } from '../../kit/feedback/withProgress';
import { useOneAtATime } from '../../kit/hooks/useOneAtATime';
import { FormScrollView } from '../../kit/inputs/FormScrollView';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';
import { type ContactApp, ContactApps } from './ContactApps';
import { PhotoSlot } from './PhotoSlot';
import { feedbackUrl, UploadFailedCode, upLoadImage } from './upLoadImage';

/**
 * The positions of the picture slots. They serve as React keys and as the keys of the photos
 * record.
 */
const SLOTS = [0, 1, 2];
const MAX_DESCRIPTION_LENGTH = 256;
const UPLOAD_REFUSED = -20003;

/**
 * All fields are optional because failures come from several sources: the size check's own object,
 * an HTTP client error, or whatever the service's answer is turned into.
 */
interface ReportFailure {
  code?: number | string;
  message?: string;
  data?: unknown;
  isAxiosError?: boolean;
}

/**
 * For a picture over the size limit, data holds its position counted from 1, so 2 means the second
 * of the pictures handed to the upload. The codes are compared before the message, and anything
 * unknown falls through to the general text.
 */
const reportFailureText = (failure: ReportFailure, $st: Str): string => {
  if (failure.code === UploadFailedCode.enumSizeLimit) {
    return $st('grid_order_stuck_file_size', { num: Number(failure.data) });
  }
  if (failure.code === UPLOAD_REFUSED) return $st('grid_order_stuck_report_failed_image_upload');
  // Axios has no separate error class for a timeout, so it is recognised by the default message,
  // such as "timeout of 5000ms exceeded".
  return failure.isAxiosError && failure.message?.includes('timeout')
    ? $st('grid_order_stuck_report_failed_timeout')
    : $st('grid_order_stuck_report_failed');
};

interface OrderStuckReportProps {
  orderId: string;
  /** Called after the report has been sent. */
  onDone: () => void;
}

/** The form that reports a bot to the support after an error has stopped the bot. */
export const OrderStuckReport = ({ orderId, onDone }: OrderStuckReportProps) => {
  const $st = useStr();
  const { page, text, textSoft, textFaint, edge } = useColours();
  const [app, setApp] = useState<ContactApp>('WeChat');
  const [contact, setContact] = useState('');
  const [description, setDescription] = useState('');
  // Keyed by slot and not a list, so the slots can be filled in any order. Each pick copies the
  // record from the latest state, which keeps pictures picked earlier.
  const [photos, setPhotos] = useState<Readonly<Record<number, PickedImage>>>({});
  const guard = useOneAtATime();

  const submit = () => {
    Keyboard.dismiss();
    // Empty slots drop out here: with pictures in slots 0 and 2, the result is a list of two, in
    // slot order.
    const images = SLOTS.flatMap((slot) => photos[slot] ?? []);
    // Gives the text id of the first thing missing, or undefined when the form is complete.
    // Pictures are checked first, then the contact, then the description, so the user sees one
    // message at a time.
    const missingField = (): string | undefined => {
      if (images.length === 0) return 'grid_order_stuck_image_required';
      if (!contact) return 'grid_order_stuck_error_empty_contact';
      return description ? undefined : 'grid_order_stuck_error_empty_description';
    };
    const messageId = missingField();
    if (messageId) {
      toast($st(messageId));
      return;
    }
    const report = { description, kv_order_id: orderId, contact_type: app, contact };
    // The report needs the uploaded pictures' names, so it is posted after the whole upload has
    // emitted. The guard covers both steps, not just the last one. On failure the entered values
    // stay in the state, and the user can press the button again.
    guard(() =>
      withProgress(() =>
        upLoadImage({ images }).pipe(
          concatMap((resources) => postAsUser(feedbackUrl('/'), { resources, ...report })),
        ),
      ),
    ).subscribe({
      next: onDone,
      error: (failure) => toast(reportFailureText(failure, $st)),
    });
  };

  const heading = (id: string) => (
    <PText role="heading" style={[styles.heading, { color: text }]}>
      {$st(id)}
    </PText>
  );
  // Shared by both text inputs. Each spreads it and adds its own style last, so that its own
  // values win.
  const field = [styles.field, { borderColor: edge, color: text }];
  return (
    <FormScrollView contentContainerStyle={styles.page} style={{ backgroundColor: page }}>
      {heading('grid_order_stuck_title_1')}
      <ContactApps chosen={app} onChoose={setApp} />
      <TextInput
        value={contact}
        onChangeText={setContact}
        placeholder={$st('grid_order_stuck_input_hint', { app })}
        placeholderTextColor={textFaint}
        style={[...field, styles.contact]}
      />
      {heading('grid_order_stuck_title_2')}
      <PText style={[styles.explanation, { color: textSoft }]}>
        {$st('grid_order_stuck_upload_img')}
      </PText>
      <View style={styles.photos}>
        {SLOTS.map((slot) => (
          <PhotoSlot
            key={slot}
            photo={photos[slot]}
            onPick={(photo) => setPhotos((before) => ({ ...before, [slot]: photo }))}
          />
        ))}
      </View>
      {heading('grid_order_stuck_title_3')}
      <TextInput
        value={description}
        onChangeText={setDescription}
        aria-label={$st('grid_order_stuck_title_3')}
        multiline
        maxLength={MAX_DESCRIPTION_LENGTH}
        style={[...field, styles.description]}
      />
      <View style={styles.button}>
        <GradientButton text={$st('grid_order_stuck_button_text')} onPress={submit} />
      </View>
    </FormScrollView>
  );
};

const styles = StyleSheet.create({
  page: { paddingHorizontal: 10, paddingBottom: 20 + Constants.safeBottom },
  heading: { marginTop: 25, fontSize: 15, lineHeight: 20, fontWeight: Constants.bold },
  field: { borderWidth: 1, borderRadius: 5, paddingHorizontal: 10, fontSize: 14 },
  contact: { height: 40, marginTop: 20 },
  explanation: { marginTop: 10, fontSize: 14, lineHeight: 19 },
  photos: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 30 },
  description: { height: 150, marginTop: 15, paddingVertical: 10, textAlignVertical: 'top' },
  button: { marginTop: 30 },
});
