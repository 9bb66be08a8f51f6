// Runs before the page is first drawn, so that the dark theme starts dark. The phone layer keeps
// the switch under this name (web/native/KVMeModule.ts).
try {
  if (localStorage.getItem('kestrelvane.personalized_night_mode') === 'true') {
    document.documentElement.dataset.theme = 'dark';
  }
} catch {
  // A browser that keeps nothing starts light.
}
