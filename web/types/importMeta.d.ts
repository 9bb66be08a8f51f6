interface ImportMeta {
  /** Constants that Vite sets in each build. `MODE` is the kind of build, such as "production". */
  readonly env: { readonly MODE: string };
}
