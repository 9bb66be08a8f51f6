export const VerifyCodeAction = {
  login: 'login',
  withdraw: 'withdraw',
  register: 'register',
  forgetPassword: 'forget_password',
  accountBind: 'account_bind',
  add_whitelist_address: 'add_whitelist_address',
  modify_address_tag: 'modify_address_tag',
  move_to_whitelist_address: 'move_to_whitelist_address',
  move_out_whitelist_address: 'move_out_whitelist_address',
  open_whitelist_withdraw: 'open_whitelist_withdraw',
  close_whitelist_withdraw: 'close_whitelist_withdraw',
  reset_otp: 'reset_otp',
} as const;
export type VerifyCodeAction = (typeof VerifyCodeAction)[keyof typeof VerifyCodeAction];

/** How a verification code reaches the user. `voice` is a phone call. */
export const VerifyCodeType = {
  sms: 'sms',
  email: 'email',
  voice: 'voice',
} as const;
export type VerifyCodeType = (typeof VerifyCodeType)[keyof typeof VerifyCodeType];

/** Whether withdrawals go only to the addresses on the user's white list. */
export const WhiteListStatus = {
  on: 'on',
  off: 'off',
} as const;
export type WhiteListStatus = (typeof WhiteListStatus)[keyof typeof WhiteListStatus];
