/** Asks the user for a new password. `commit` is called once, or never if the user leaves. */
export type RequestPassword = (commit: (password: string) => void) => void;

export interface SetPasswordParams {
  commitPassword: (password: string) => void;
  /** Called when the user leaves without a new password. */
  cancel: () => void;
}
