interface ImportMeta {
  /** Set by the build. */
  readonly env: { readonly MODE: string };
}
