/** How a purchase can end. Whoever has left the page by then reads it as a notice. */
export const purchaseComplete = {
  id: "markup.complete-purchase",
  defaultMessage: "Purchase complete! Thank you for your order.",
};
export const purchaseFailed = {
  id: "markup.error-purchase",
  defaultMessage: "Error making purchase",
};
export const purchaseUnknown = {
  id: "markup.unknown-purchase",
  defaultMessage:
    "No answer came, so your card may have been charged. Look at your account before you try again.",
};
