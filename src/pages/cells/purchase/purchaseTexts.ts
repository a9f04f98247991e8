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
export const purchaseRefused = {
  id: "markup.refused-purchase",
  defaultMessage:
    "Your payment for {label} is safe, but it can't be credited yet. It is tried again by itself. Please ask your organization for help if it takes long.",
};
export const purchaseSilent = {
  id: "markup.silent-purchase",
  defaultMessage:
    "The store hasn't confirmed your order of {label} yet. As soon as it is paid, it is credited by itself.",
};
export const purchaseBlocked = {
  id: "markup.blocked-purchase",
  defaultMessage:
    "An earlier order of {label} on this phone, for another person or account, isn't finished yet. Please try again later.",
};
export const purchaseTwice = {
  id: "markup.purchase-twice",
  defaultMessage: "Your earlier order of {label} isn't confirmed yet. If you order again, you may pay twice.",
};
