/*
 * Offers the expanded card with isPlain set, as a card.
 */
import { cardOf } from "../cards/cardOf";
import { ExpandedCard } from "./InboxExpandedCard";

export default cardOf((props) => <ExpandedCard {...props} isPlain />);
