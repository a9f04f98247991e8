// Stands in for the payment service's browser script: the same calls, and no money.
(() => {
  /** The card that the bank declines. */
  const declined = "4000000000000002";
  const digits = (text) => text.replace(/\D/g, "");

  const createCard = () => {
    const input = document.createElement("input");
    input.placeholder = "Card number";
    input.setAttribute("aria-label", "Card number");
    input.inputMode = "numeric";
    input.style.cssText = "width: 100%; border: 0; outline-offset: 8px; background: none; font: inherit";
    return {
      input,
      mount: (place) => place.replaceChildren(input),
      on: (_event, hear) =>
        input.addEventListener("input", () => {
          const isTooLong = digits(input.value).length > 19;
          hear({ error: isTooLong ? { message: "Your card number is invalid." } : undefined });
        }),
      destroy: () => input.remove(),
    };
  };

  window.Stripe = () => ({
    elements: () => ({ create: createCard }),
    async createToken(card) {
      const number = digits(card.input.value);
      if (number.length < 13) return { error: { message: "Your card number is incomplete." } };
      if (number === declined) return { error: { message: "Your card was declined." } };
      const last4 = number.slice(-4);
      return { token: { id: `tok_${last4}`, card: { last4 } } };
    },
  });
})();
