import { StateMachine } from "../../../core/support/StateMachine";

export type StorePurchaseState = "products" | "ready" | "selected" | "pending" | "approved" | "failed";
type StorePurchaseStep = "ready" | "select" | "cancel" | "confirm" | "approved" | "failed";

/** From the choice of a product to the recorded purchase. */
export class StorePurchaseFlow extends StateMachine<StorePurchaseState, StorePurchaseStep> {
  constructor(onState: (state: StorePurchaseState) => void) {
    super({
      initial: "products",
      transitions: [
        { name: "ready", from: ["products", "ready"], to: "ready" },
        { name: "select", from: ["ready", "products", "failed"], to: "selected" },
        // The store has its own way to say no.
        { name: "cancel", from: ["selected", "pending"], to: "ready" },
        { name: "confirm", from: "selected", to: "pending" },
        // The store can report an error and take the money all the same.
        { name: "approved", from: ["pending", "failed"], to: "approved" },
        { name: "failed", from: "pending", to: "failed" },
      ],
      onTransition: ({ to }) => onState(to),
    });
  }
}
