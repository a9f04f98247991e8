/** Says why a text can't be saved yet. */
export const errorCountText = {
  id: "admin.source.errors",
  defaultMessage: "{count, plural, one {# Error} other {# Errors}}",
};
