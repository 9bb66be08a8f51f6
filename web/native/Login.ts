import { openDialog } from '../overlay/dialog';

/** The error code that the phone's captcha reports, as a text, when the user closes it. */
const CLOSED_BY_USER = '-10';

/**
 * Replaces the captcha by a simple question. The local services accept a challenge as solved if it
 * comes back with `confirmed`.
 */
export const Login = {
  getGeeTestAuth: (challenge: unknown) =>
    new Promise<unknown>((resolve, reject) => {
      const close = () =>
        reject(Object.assign(new Error('The captcha was closed'), { code: CLOSED_BY_USER }));
      openDialog({
        title: 'Security check',
        message: 'Please confirm that you are a person.',
        actions: [
          { text: 'Cancel', style: 'cancel', onPress: close },
          {
            text: 'I am a person',
            onPress: () => resolve({ ...Object(challenge), confirmed: true }),
          },
        ],
        onDismiss: close,
      });
    }),
};
