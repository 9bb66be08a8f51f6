import { Alert } from 'react-native';
import { Observable } from 'rxjs';

/** Lets an action sheet that is just closing get out of the way. */
const DELAY = 500;

/** Asks the user, who can only leave by a button. Gives true when they confirm. */
export function buildAlertObservable(
  title: string,
  message: string,
  confirmText: string,
  cancelText?: string,
  delayed = false,
): Observable<boolean> {
  return new Observable((subscriber) => {
    const answer = (confirmed: boolean) => () => {
      subscriber.next(confirmed);
      subscriber.complete();
    };
    const ask = () =>
      Alert.alert(
        title,
        message,
        [
          ...(cancelText
            ? [{ text: cancelText, style: 'cancel' as const, onPress: answer(false) }]
            : []),
          { text: confirmText, onPress: answer(true) },
        ],
        { cancelable: false },
      );
    if (delayed) setTimeout(ask, DELAY);
    else ask();
  });
}
