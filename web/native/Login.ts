import { openDialog } from '../overlay/dialog';

/** As the phone's captcha reports that the user has closed it: a text, not a number. */
const CLOSED_BY_USER = '-10';

/** The operator's local services take the challenge, sent back with `confirmed`, as solved. */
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
