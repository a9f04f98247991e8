/*
 * Lists the steps a card purchase may take and passes each state it enters to onState. A charge
 * that fails returns from "confirm" to "payment", where the buyer can try again or use "reset" to
 * enter another card. No step leads out of "complete".
 */
import { StateMachine } from "../../../core/support/state/StateMachine";

export type CardPurchaseState = "products" | "enterCard" | "payment" | "confirm" | "complete";
type CardPurchaseStep = "select" | "enter" | "reset" | "purchase" | "complete" | "failedPurchase";

/** From the choice of an amount to the charged card. */
export class CardPurchaseFlow extends StateMachine<CardPurchaseState, CardPurchaseStep> {
  constructor(onState: (state: CardPurchaseState) => void) {
    super({
      initial: "products",
      transitions: [
        { name: "select", from: "products", to: "enterCard" },
        { name: "enter", from: "enterCard", to: "payment" },
        { name: "reset", from: "payment", to: "enterCard" },
        { name: "purchase", from: "payment", to: "confirm" },
        { name: "complete", from: "confirm", to: "complete" },
        { name: "failedPurchase", from: "confirm", to: "payment" },
      ],
      onTransition: ({ to }) => onState(to),
    });
  }
}
