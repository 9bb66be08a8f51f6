/** Asks the user for a new password. It comes once, or never. */
export type RequestPassword = (commit: (password: string) => void) => void;

export interface SetPasswordParams {
  commitPassword: (password: string) => void;
  /** The user has left without a new password. */
  cancel: () => void;
}
