interface ImportMeta {
  /** The environment that the build sets. */
  readonly env: { readonly MODE: string };
}
